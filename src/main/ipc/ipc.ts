import { BrowserWindow, type IpcMainEvent, ipcMain } from "electron";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";

type Listener = (payload: unknown, window: BrowserWindow) => void;

/** Only the top frame of one of our own pages is heard; bot frames and remote pages are not. */
function senderWindow(event: Pick<IpcMainEvent, "sender" | "senderFrame">): BrowserWindow | undefined {
  const frame = event.senderFrame;
  const isOwn = frame && frame.parent === null && frame.url.startsWith(`${mainConfig.protocolName}://files/`);
  const window = isOwn ? BrowserWindow.fromWebContents(event.sender) : null;
  if (!window) mainLog.warn("Refused a message from a foreign page");
  return window ?? undefined;
}

/** Hears a channel. A listener that fails is logged; it never ends the process. */
export function onMessage(channel: string, listener: Listener): void {
  ipcMain.on(channel, (event, payload: unknown) => {
    const window = senderWindow(event);
    if (!window) return;
    try {
      listener(payload, window);
    } catch (error) {
      mainLog.error(`Failed to handle "${channel}"`, (error as Error).message);
    }
  });
}

/** Answers a page that waits for it. */
export function answerSync(channel: string, answer: (window: BrowserWindow) => unknown): void {
  ipcMain.on(channel, event => {
    const window = senderWindow(event);
    event.returnValue = window ? answer(window) : undefined;
  });
}
