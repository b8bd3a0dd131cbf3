import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { join, resolve } from "node:path";
import { app, dialog } from "electron";
import texts from "./texts/en.json";

// Imported first: everything that is kept on disk, the browser's own profile included, follows this folder.
const option = process.argv.find(argument => argument.startsWith("--user-data-dir="));
if (option) app.setPath("userData", resolve(option.slice("--user-data-dir=".length)));

export const userDataFolder = app.getPath("userData");

/** Neither settings nor the engine work without it, so the start ends here, before a language is known. */
function requireWritableFolder(): void {
  const probe = join(userDataFolder, ".writable");
  try {
    mkdirSync(userDataFolder, { recursive: true, mode: 0o700 });
    writeFileSync(probe, "1");
    rmSync(probe);
  } catch (error) {
    const reason = (error as NodeJS.ErrnoException).code === "ENOSPC" ? texts.common.disk_full : texts.common.no_access;
    dialog.showErrorBox(texts.common.vesk, `${reason} ${userDataFolder}`);
    process.exit(1);
  }
}
requireWritableFolder();
