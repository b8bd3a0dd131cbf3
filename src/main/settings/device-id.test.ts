/*
 * Checks in real temporary folders that a good id survives the next start, that malformed content
 * is replaced, and that a failed write still leaves the caller with an id.
 */
import { mkdtempSync, readFileSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test, vi } from "vitest";
import { getDeviceId } from "./device-id.ts";

const silent = { debug() {}, info() {}, warn() {} };

test("an id is kept across starts, and rubbish is replaced by one that will be kept", () => {
  const folder = mkdtempSync(join(tmpdir(), "device-"));
  const path = join(folder, ".deviceId");
  const future = String(Math.floor(Date.now() / 1000) + 100);
  // In turn: no content, a leading zero, 16 digits, 21 digits, and a time that is still 100
  // seconds ahead.
  for (const rubbish of [
    "",
    "0234567" + "1700000000",
    "123456" + "1700000000",
    "12345678901" + "1700000000",
    `1234567${future}`,
  ]) {
    writeFileSync(path, rubbish);
    expect(getDeviceId(folder, silent)).not.toBe(rubbish);
  }
  // The smallest random part is the one that once made ids too short.
  vi.spyOn(Math, "random").mockReturnValue(0);
  writeFileSync(path, "");
  const id = getDeviceId(folder, silent);
  // The time inside an id must lie before the current second, so the new id passes the check only
  // once the clock has moved on.
  vi.setSystemTime(Date.now() + 2000);
  expect(getDeviceId(folder, silent)).toBe(id);
  expect(readFileSync(path, "utf8")).toBe(id);
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("a folder that cannot be written still gives an id", () => {
  expect(getDeviceId("/nowhere/at/all", silent)).toMatch(/^\d{17,20}$/);
});
