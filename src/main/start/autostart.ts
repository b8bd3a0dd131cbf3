/*
 * Makes the start at login the default and tells whether such a start should stay out of sight.
 * The stored choice and the system's login entry are separate, and openAtLogin changes only the
 * latter.
 */
import { app } from "electron";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { getSetting, getSettingSync, setSetting } from "#main/settings/settings.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";

export function openAtLogin(isOn: boolean): void {
  app.setLoginItemSettings({ openAtLogin: isOn, args: ["--autostart"] });
}

export async function setAutostartDefault(): Promise<void> {
  try {
    // Any stored value ends this, so a person's earlier choice is not overruled.
    if ((await getSetting("autostart")) !== undefined) return;
    // Stored before the entry is made: if the write fails, the system is left alone and the next
    // call tries again.
    await setSetting("autostart", "enabled");
    openAtLogin(true);
  } catch (error) {
    const message = "Error get/set autostart from settings";
    mainLog.error(toBaseAppError(error, { sourceMethod: "handleGetSettings", message }));
  }
}

/** The system started the client, and the person wants to see it only when it is needed. */
export const startsHidden = (): boolean => mainConfig.isAutostart && getSettingSync("autostartAsHidden") === "enabled";
