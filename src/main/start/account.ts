import { session } from "electron";
import { auth } from "#main/auth/auth.ts";
import { onMessage } from "#main/ipc/ipc.ts";
import { mainLog } from "#main/log.ts";
import { trayIcon } from "#main/menu/tray-icon.ts";
import { settingsFile } from "#main/settings/settings.ts";
import { getMainWindow } from "#main/windows/main-window.ts";
import { CommonChannel } from "#shared/ipc.ts";
import { initialize, setCurrentToken } from "./initialize.ts";
import { launchState } from "./launch-state.ts";

/** What the settings file knows of the person rather than of the machine. */
const personalSettings = ["savedFiles", "experiments", "flags.theme", "migration.localStorageValues"];

let isChanging = false;

/** Nothing of the person who leaves stays: no token, no cookies, no page storage, no databases, no cached pictures. */
async function changeAccount(originTag: string): Promise<void> {
  if (isChanging) return;
  isChanging = true;
  try {
    trayIcon.setCounter(0);
    setCurrentToken(undefined);
    launchState.isStarted = false;
    getMainWindow()?.destroy();
    await auth.logout();
    await settingsFile.forget(personalSettings);
    await Promise.all([session.defaultSession.clearData(), session.fromPartition("persist:oauth").clearData()]);
  } catch (error) {
    mainLog.error("Not all of the last account could be removed", (error as Error).message);
  }
  isChanging = false;
  await initialize(originTag);
}

export function handleAccountMessages(): void {
  onMessage(CommonChannel.LOGOUT, () => void changeAccount("web_messenger__logout"));
  onMessage(CommonChannel.LOGIN, () => void changeAccount("web_messenger__wrong_user"));
}
