/*
 * Tells whether the app was set up by its installer and reacts to the event that the installer
 * passes at launch. The answer is worked out on the first question and kept for the rest of the
 * run.
 */
import { existsSync } from "node:fs";
import { app } from "electron";
import type { MainLog } from "#main/log.ts";
import { mainLog } from "#main/log.ts";
import { installInfoPath, isWindows, updateExePath } from "#main/platform.ts";

const endingEvents = new Set([
  "--squirrel-install",
  "--squirrel-updated",
  "--squirrel-uninstall",
  "--squirrel-obsolete",
]);

function fileExists(path: string): boolean {
  try {
    return existsSync(path);
  } catch (error) {
    mainLog.info(path, (error as Error).message);
    return false;
  }
}

let installerManaged: boolean | undefined;
export function isInstallerManaged(): boolean {
  // Only undefined means "not asked yet"; a kept false must not lead to another look at the disk.
  if (installerManaged === undefined) {
    installerManaged = isWindows && fileExists(installInfoPath);
    mainLog.info("installed by the installer", installerManaged);
  }
  return installerManaged;
}

export const isInstallerWithoutUpdater = (): boolean => isInstallerManaged() && !fileExists(updateExePath);

/** True for the installer's own launches; all but the first run end the process. */
export function handleInstallerEvent(log: MainLog, event: string | undefined, extra?: unknown): boolean {
  if (!event || !isInstallerManaged()) {
    log.info("no installer event");
    return false;
  }
  if (event === "--squirrel-firstrun") {
    log.info(event, extra);
    return true;
  }
  if (!endingEvents.has(event)) return false;
  log.info(event, extra);
  // app.quit() returns before the process has ended, so the caller's code still runs after this.
  app.quit();
  return true;
}
