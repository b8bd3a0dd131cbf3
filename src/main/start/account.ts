import { session } from "electron";
import { auth } from "#main/auth/auth.ts";
import { stopAllDownloads } from "#main/files/downloads.ts";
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

const sessionRenewal = "web_messenger__renew_cookie";
const otherPerson = "web_messenger__other_person";

let isChanging = false;

/** Nothing of the person who leaves stays: no cookies, no page storage, no databases, no cached pictures. */
async function forgetPerson(): Promise<void> {
  trayIcon.setCounter(0);
  stopAllDownloads();
  await settingsFile.forget(personalSettings);
  await Promise.all([session.defaultSession.clearData(), session.fromPartition("persist:oauth").clearData()]);
}

async function startAnew(originTag: string, prepare: () => Promise<void>): Promise<void> {
  if (isChanging) return;
  isChanging = true;
  try {
    launchState.isStarted = false;
    getMainWindow()?.destroy();
    await prepare();
  } catch (error) {
    mainLog.error("Not all of the last account could be removed", (error as Error).message);
  }
  isChanging = false;
  await initialize(originTag);
}

async function signOut(): Promise<void> {
  setCurrentToken(undefined);
  await auth.logout();
}

async function signOutForGood(): Promise<void> {
  await signOut();
  await forgetPerson();
}

export function handleAccountMessages(): void {
  onMessage(CommonChannel.LOGOUT, () => void startAnew("web_messenger__logout", signOutForGood));
  onMessage(CommonChannel.LOGIN, payload => {
    const { source } = (payload ?? {}) as { source?: unknown };
    // A session that has run out is no farewell: drafts and all else wait for the same person.
    if (source === sessionRenewal) void startAnew(sessionRenewal, signOut);
    // But somebody else came, and finds nothing of whoever was here before.
    else if (source === otherPerson) void startAnew(otherPerson, forgetPerson);
    else void startAnew("web_messenger__wrong_user", signOutForGood);
  });
}
