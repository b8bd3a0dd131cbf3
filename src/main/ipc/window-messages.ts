/*
 * Handles one-way messages from pages about their window, the edition of the client and the log.
 * The listeners come through onMessage, which supplies the sender's window, so a page acts on its
 * own window without naming it. Payloads are unknown data and go through fieldsOf before single
 * fields are read.
 */
import { app, type BrowserWindow } from "electron";
import { mainLog } from "#main/log.ts";
import { setSetting } from "#main/settings/settings.ts";
import { openExternal } from "#main/windows/external-protocol.ts";
import { focusWindow } from "#main/windows/focus-window.ts";
import {
  ActiveCallChannel,
  AppChannel,
  CommonChannel,
  IconNotifierChannel,
  LogChannel,
  WindowChannel,
} from "#shared/ipc.ts";
import { onMessage } from "./ipc.ts";

/**
 * A payload that is not an object becomes an empty record, so destructuring it gives undefined
 * fields and does not throw.
 */
const fieldsOf = (payload: unknown): Record<string, unknown> =>
  typeof payload === "object" && payload !== null ? { ...payload } : {};

/** The other edition has other hosts and another account, so it begins with a new process. */
async function switchEdition(isExternal: boolean): Promise<void> {
  // Awaited so that the process does not begin to quit before the new value is stored.
  await setSetting("isExternal", isExternal);
  // This only arranges for a new process to follow the exit; quit is what brings the exit about.
  app.relaunch();
  app.quit();
}

function flashTaskbar(window: BrowserWindow, isFlashing: boolean): void {
  window.flashFrame(isFlashing);
}

/** Small wishes of a page that concern its window or the whole client. */
export function handleWindowMessages(): void {
  onMessage(AppChannel.OPEN_URL, payload => {
    const { url } = fieldsOf(payload);
    if (typeof url === "string") openExternal(url);
  });
  onMessage(WindowChannel.CLOSE, (_payload, window) => window.close());
  onMessage(WindowChannel.FOCUS, (_payload, window) => focusWindow(window));
  onMessage(ActiveCallChannel.SHOW, (_payload, window) => focusWindow(window));
  onMessage(IconNotifierChannel.START, (_payload, window) => flashTaskbar(window, true));
  onMessage(IconNotifierChannel.STOP, (_payload, window) => flashTaskbar(window, false));
  onMessage(CommonChannel.SWITCH_TO_EXTERNAL, () => switchEdition(true));
  onMessage(CommonChannel.SWITCH_TO_INTERNAL, () => switchEdition(false));
  onMessage(CommonChannel.ERROR, payload => {
    const { name, message, status, code } = fieldsOf(payload);
    mainLog.scope("http").error("A request of the page failed", { name, message, status, code });
  });
  onMessage(LogChannel.ERROR, payload => mainLog.scope("page").error(payload));
  onMessage(LogChannel.DEBUG, payload => {
    const { name, message } = fieldsOf(payload);
    // The message is passed as a value for "%s" because the log treats a leading string as a
    // format; percent signs written by the page are thus left alone.
    mainLog.scope(String(name)).debug("%s", message);
  });
}
