/*
 * Runs reservePlace in a real temporary folder where the first two candidate names are already
 * partly taken, and checks both the chosen names and the untouched files.
 */
import { mkdtempSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { expect, test } from "vitest";
import { reservePlace } from "./download-place.ts";

test("a download writes over no file that was there, finished or not", async () => {
  const folder = mkdtempSync(join(tmpdir(), "downloads-"));
  const others = ["plan.pdf", "plan (1).pdf.part"];
  for (const name of others) writeFileSync(join(folder, name), "somebody else's");
  const { path, unfinished } = await reservePlace(folder, "plan.pdf");
  expect([path, unfinished].map(each => basename(each))).toEqual(["plan (2).pdf", "plan (2).pdf.part"]);
  // "plan (1).pdf" was free and was made for a moment; its absence here shows that a half-taken
  // pair is given back.
  expect(readdirSync(folder).sort()).toEqual([...others, "plan (2).pdf", "plan (2).pdf.part"].sort());
  expect(others.map(name => readFileSync(join(folder, name), "utf8"))).toEqual(others.map(() => "somebody else's"));
});
