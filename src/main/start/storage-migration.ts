/*
 * Carries the page's localStorage over in two steps, which may fall into different runs. A hidden
 * window reads the old values and saves them in the settings as JSON text; the page later asks for
 * that text and reports when it has applied it. Until the report is stored, every start reads
 * again.
 */
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { BrowserWindow } from "electron";
import { answerSync, onMessage } from "#main/ipc/ipc.ts";
import { mainLog } from "#main/log.ts";
import { appDir } from "#main/platform.ts";
import { getSettingSync, setSetting, settingsFile } from "#main/settings/settings.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";
import { CommonChannel } from "#shared/ipc.ts";

const valuesKey = "migration.localStorageValues";
const appliedKey = "migration.localStorageApplied";

export const isStorageMoveDue = (): boolean => !getSettingSync(appliedKey);

const readStorage = `(() => {
  const values = {};
  for (let index = 0; index < localStorage.length; index++) {
    const key = localStorage.key(index);
    values[key] = localStorage.getItem(key);
  }
  try { return JSON.stringify(values); } catch { return "{}"; }
})()`;

/** Earlier releases kept the page's data under a "file:" origin; it is read there once and handed to the page. */
export async function migrateLocalStorageIfNeeded(): Promise<void> {
  if (!isStorageMoveDue()) return;
  const window = new BrowserWindow({
    show: false,
    webPreferences: { nodeIntegration: false, contextIsolation: true, sandbox: true, webSecurity: true },
  });
  try {
    // localStorage belongs to an origin, so a "file:" page has to be loaded before the script can
    // see the old values.
    await window.loadURL(pathToFileURL(join(appDir, "www/index.html")).toString());
    const text: unknown = await window.webContents.executeJavaScript(readStorage, true);
    // An empty storage arrives as "{}", has 0 keys and is not written, so it cannot replace values
    // saved by an earlier run.
    if (typeof text === "string" && Object.keys(JSON.parse(text)).length > 0) settingsFile.setSync(valuesKey, text);
  } catch (error) {
    mainLog.error(toBaseAppError(error, { sourceMethod: "migrateLocalStorageIfNeeded" }));
  } finally {
    if (!window.isDestroyed()) window.destroy();
  }
}

export function answerStorageMigration(): void {
  answerSync(CommonChannel.MIGRATION_GET_LOCAL_STORAGE_VALUES, () => getSettingSync(valuesKey));
  onMessage(CommonChannel.MIGRATION_LOCAL_STORAGE_APPLIED, () => {
    setSetting(appliedKey, true).catch((error: Error) => mainLog.warn("Storage migration is not kept", error.message));
  });
}
