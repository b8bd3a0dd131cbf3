/*
 * Runs the scheme's handler on single addresses and checks the status: 200 for a file in the
 * folder, 400 for the folder itself or a path out of it, 404 for another host, 500 for a missing
 * file.
 */
import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";

// Stands before a dynamic import, because a static one would be evaluated ahead of this line.
process.argv.push(`--user-data-dir=${mkdtempSync(join(tmpdir(), "scheme-"))}`);
const { handleAppRequest } = await import("./app-file-protocol.ts");

test.each([
  ["zwchat://files/platform.ts", 200],
  ["zwchat://files/", 400],
  ["zwchat://files/..%2F..%2Fpackage.json", 400],
  ["zwchat://files/%2e%2e%2f%2e%2e%2fetc/passwd", 400],
  ["zwchat://open-url/", 404],
  ["zwchat://files/missing.js", 500],
])("%s answers %i", async (url, status) => {
  expect((await handleAppRequest(new Request(url))).status).toBe(status);
});
