/*
 * Checks which remembered files are opened and which are only shown in their folder, with the
 * shell's two functions replaced by spies so that nothing really starts.
 */
import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test, vi } from "vitest";

const folder = mkdtempSync(join(tmpdir(), "saved-files-"));
// Static imports would be evaluated before this line; the dynamic ones below find the argument in
// place.
process.argv.push(`--user-data-dir=${folder}`);
const { shell } = await import("electron");
const { initSettings } = await import("#main/settings/settings.ts");
const { openSavedFile, rememberSavedFile } = await import("./saved-files.ts");

test("a stranger's program is shown in its folder and never started; files from elsewhere are neither", async () => {
  initSettings();
  const opened = vi.spyOn(shell, "openPath").mockResolvedValue("");
  const shown = vi.spyOn(shell, "showItemInFolder").mockReturnValue();
  // The upper-case ending checks that the comparison ignores case.
  const paths = ["plan.pdf", "plan.pdf.EXE", "plan.settingcontent-ms", "plan.fileloc"].map(name => join(folder, name));
  for (const path of paths) {
    writeFileSync(path, "");
    await rememberSavedFile(path);
    await openSavedFile({ filename: path, reveal: false });
  }
  expect(opened.mock.calls).toEqual([[paths[0]]]);
  expect(shown.mock.calls).toEqual(paths.slice(1).map(path => [path]));
  // This path was never remembered, so it is refused before the disk is asked.
  await expect(openSavedFile({ filename: "/etc/passwd", reveal: false })).rejects.toThrow();
});
