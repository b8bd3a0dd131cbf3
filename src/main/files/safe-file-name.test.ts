/*
 * Checks that path separators, direction marks, reserved names and trailing dots are made
 * harmless, and that numbering keeps the last extension.
 */
import { expect, test } from "vitest";
import { FileNameTooBigError, numberedName, safeFileName } from "./safe-file-name.ts";

test("a stranger's file name stays inside the downloads folder and shows what it is", () => {
  const names = ["план.pdf", "../../.bashrc", "/etc/passwd", "gpj.\u202eexe", "con.txt", "..", "a\nb. "];
  expect(names.map(safeFileName)).toEqual([
    "план.pdf",
    "_.._.bashrc",
    "_etc_passwd",
    "gpj._exe",
    "_con.txt",
    "_",
    "a_b",
  ]);
  // The limit counts bytes: 200 of these letters take 400 in UTF-8.
  expect(() => safeFileName("ы".repeat(200))).toThrow(FileNameTooBigError);
  expect([0, 2].map(number => numberedName("archive.tar.gz", number))).toEqual([
    "archive.tar.gz",
    "archive.tar (2).gz",
  ]);
});
