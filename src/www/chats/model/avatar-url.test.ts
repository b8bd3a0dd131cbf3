import { expect, it } from "vitest";
import { getCachedAvatarUrl } from "./avatar-url.ts";

it("keeps the public and the private address of a picture apart", () => {
  const config = { get: (template: string) => `https://pictures.test/${template}` } as never;
  const urls = [true, false, true].map(isPublic => getCachedAvatarUrl(config, "s", isPublic, "picture"));
  expect(urls).toEqual(
    ["publicAvatarUrl", "privateAvatarUrl", "publicAvatarUrl"].map(name => `https://pictures.test/${name}`),
  );
});
