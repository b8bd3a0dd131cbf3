/*
 * Pins the arithmetic of the preview box, the form of the built addresses and the conditions under
 * which a picture moves. It reads the limits from `appConfig`, so the expected numbers hold only
 * while the smallest side there is 60 and the largest 280.
 */
import { expect, test } from "vitest";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import {
  canAnimatePreview,
  getFileDownloadUrl,
  getFileExtension,
  getImagePreviewSize,
  getImageUrl,
  getPollDownloadUrl,
} from "./file-urls.ts";

const file = { id: "f1", name: "a b.png", size: 1000, source: 0 } as const;

test.each([
  [40, 30, 60, 45],
  [30, 600, 60, 280],
  [100, 100, 100, 100],
  [1000, 500, 280, 140],
  [500, 1000, 140, 280],
  [1000, 100, 280, 60],
  [100, 1000, 60, 280],
])("a picture of %i by %i shows as %i by %i", (width, height, shownWidth, shownHeight) => {
  // 30 by 600 is first widened to 60, which would make it 1200 high, and the height is then capped
  // at 280.
  expect(getImagePreviewSize(appConfig, { width, height })).toEqual({ width: shownWidth, height: shownHeight });
});

test("addresses name the file and nothing of a chat's or a file's name can change them", () => {
  expect(getFileDownloadUrl(appConfig, "a_b", file)).toBe("https://storage.messenger.test/f1?attach=true");
  const image = { width: 50, height: 50, file_info: file };
  // Sides of 50 are under the minimum of 60, so SMALL is raised to the 2048 size while ORIGINAL is
  // kept.
  expect(getImageUrl(appConfig, image, AvatarSize.SMALL)).toContain("size=middle-2048");
  expect(getImageUrl(appConfig, image, AvatarSize.ORIGINAL)).toContain("size=orig");
  expect(getImageUrl(appConfig, { ...image, preview_url: "blob:1" }, AvatarSize.SMALL)).toBe("blob:1");
  const [poll, source] = [
    { chatId: "c", timestamp: 2 },
    { chatId: "b", timestamp: 1 },
  ];
  // The path names the source poll, b_1, and the query names the message that forwards it, c_2.
  expect(getPollDownloadUrl(appConfig, poll, source)).toMatch(/poll_results\/b_1\?fwd_from=c_2$/);
  expect(["archive.tar.GZ", "README", "name."].map(getFileExtension)).toEqual(["gz", undefined, undefined]);
});

test("pictures move only as they are", () => {
  const image = { width: 200, height: 100, animated: true, file_info: file };
  const shown = [{ width: 100, height: 50 }, { width: 100, height: 60 }, { width: 400, height: 200 }, undefined];
  // 100 by 60 changes the ratio of 2, and 400 by 200 keeps it but enlarges the picture; without a
  // shown size neither is checked.
  expect(shown.map(size => canAnimatePreview(appConfig, image, size))).toEqual([true, false, false, true]);
  expect(canAnimatePreview(appConfig, { ...image, file_info: { ...file, size: 6e6 } })).toBe(false);
});
