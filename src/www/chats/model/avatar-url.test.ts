/*
 * Checks which address template an avatar leads to, and that ids which are no plain storage ids
 * lead to none.
 */
import { expect, it } from "vitest";
import { getAvatarUrl, getCachedAvatarUrl } from "./avatar-url.ts";

it("keeps the public and the private address of a picture apart", () => {
  const config = { get: (template: string) => `https://pictures.test/${template}` } as never;
  // The third call repeats the first, so it would show a cache key that ignores the public flag.
  const urls = [true, false, true].map(isPublic => getCachedAvatarUrl(config, "s", isPublic, "picture"));
  expect(urls).toEqual(
    ["publicAvatarUrl", "privateAvatarUrl", "publicAvatarUrl"].map(name => `https://pictures.test/${name}`),
  );
});

it("leads to nothing but pictures", () => {
  const config = { get: (template: string) => `https://pictures.test/${template}` } as never;
  const urls = ["a/../../idgate", "user_avatar/fotrel/../x", "a?b"].map(id => getAvatarUrl(config, id));
  expect(urls).toEqual([undefined, undefined, undefined]);
});
