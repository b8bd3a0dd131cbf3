import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { session } from "electron";
import { expect, test, vi } from "vitest";

process.argv.push(`--user-data-dir=${mkdtempSync(join(tmpdir(), "request-auth-"))}`);
const { installRequestAuth } = await import("./request-auth.ts");

const hook = vi.spyOn(session.defaultSession.webRequest, "onBeforeSendHeaders");
installRequestAuth(() => "OAuth secret");
const [listener] = hook.mock.lastCall as unknown as [(details: object, callback: (change: object) => void) => void];

test.each([
  ["https://api.messenger.test/", "xhr", "OAuth secret"],
  ["https://api.messenger.test/", "image", undefined],
  ["https://storage.messenger.test/file", "image", "OAuth secret"],
  ["http://api.messenger.test/", "xhr", undefined],
  ["https://api.messenger.test.example.org/", "xhr", undefined],
])("%s asked for as %s learns %s", (url, resourceType, Authorization) => {
  const answer = vi.fn();
  listener({ id: 1, method: "GET", url, resourceType, requestHeaders: {} }, answer);
  expect(answer).toHaveBeenCalledWith({ requestHeaders: Authorization ? { Authorization } : {} });
});
