import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";

process.argv.push(`--user-data-dir=${mkdtempSync(join(tmpdir(), "sign-in-"))}`);
const { buildSignInAddress, readToken } = await import("./sign-in-address.ts");

test("the sign-in address carries the state through the account service", () => {
  const { url, state } = buildSignInAddress();
  const authorize = new URL(new URL(url).searchParams.get("retpath") ?? "");
  expect(authorize.searchParams.get("state")).toBe(state);
  expect(authorize.searchParams.get("redirect_uri")).toBe("zwchat://open-url");
});

test.each([
  ["zwchat://open-url#access_token=T1&token_type=bearer&state=S", false, "T1"],
  ["zwchat://open-url#access_token=T1&state=other", false, undefined],
  ["zwchat://open-url#access_token=T1", false, undefined],
  ["zwchat://open-url#access_token=&state=S", false, undefined],
  ["zwchat://chat#access_token=T1&state=S", false, undefined],
  ["https://account.messenger.test/done#access_token=T1&state=S", true, "T1"],
  ["https://account.messenger.test/done#access_token=T1&state=S", false, undefined],
  ["https://account.messenger.test.evil.example/#access_token=T1&state=S", true, undefined],
  ["not an address", true, undefined],
])("%s (in the window: %s) gives %s", (url, fromWindow, token) => {
  expect(readToken(url, "S", fromWindow)).toBe(token);
});
