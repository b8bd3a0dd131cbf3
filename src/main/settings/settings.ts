/*
 * Holds the settings file of the user data folder and short ways to read and change it. Call
 * initSettings first: as long as the file is missing, getSetting rejects.
 */
import { join } from "node:path";
import { mainLog } from "#main/log.ts";
import { userDataFolder } from "#main/user-data-folder.ts";
import { SettingsFile } from "./settings-file.ts";

export const settingsFile = new SettingsFile(join(userDataFolder, "settings.json"));

export function initSettings(): SettingsFile {
  settingsFile.recover(mainLog);
  return settingsFile;
}

export const getSetting = (key: string): Promise<unknown> => settingsFile.get(key);
export const setSetting = (key: string, value: unknown): Promise<void> => settingsFile.set(key, value);

/**
 * Unlike getSetting, it takes an unreadable file for a missing value, and it does not wait for
 * writes still in the queue.
 */
export function getSettingSync(key: string): unknown {
  try {
    return settingsFile.getSync(key);
  } catch {
    return undefined;
  }
}
