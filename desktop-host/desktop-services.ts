/*
 * Answers calls for the shell, screen, dialogs, images and media access with what a Linux desktop
 * offers. Addresses and paths go to xdg-open, a file to show goes to the file manager over the
 * session bus, and the screen size comes from the X display. Failures come back as a text, an
 * error or a second attempt, depending on the call.
 */
import { spawn } from "node:child_process";
import { access } from "node:fs/promises";
import { dirname } from "node:path";
import { pathToFileURL } from "node:url";
import { app } from "./app.ts";
import { sessionBus } from "./session-bus/session-bus.ts";
import { type MessageBoxOptions, showMessageBox } from "./windows/message-box.ts";
import { getDisplay } from "./x11/current-display.ts";

/** Gives the desktop's complaint, or an empty text. */
function openOutside(target: string): Promise<string> {
  return new Promise(resolve => {
    // Detached here and unreferenced below, the opener does not keep the host running.
    const opener = spawn("xdg-open", [target], { stdio: "ignore", detached: true });
    opener.once("error", () => resolve("This desktop has no xdg-open"));
    opener.once("exit", code => resolve(code === 0 ? "" : `Failed to open path (${code})`));
    opener.unref();
  });
}

export const shell = {
  async openExternal(url: string): Promise<void> {
    const failure = await openOutside(url);
    if (failure) throw new Error(failure);
  },

  async openPath(path: string): Promise<string> {
    // Both outcomes become a boolean, so a failed access does not throw: found gives false, not
    // reachable gives true.
    const isMissing = await access(path).then(
      () => false,
      () => true,
    );
    return isMissing ? "Path does not exist" : openOutside(path);
  },

  showItemInFolder(path: string): void {
    const name = "org.freedesktop.FileManager1";
    const items = [[pathToFileURL(path).href], ""];
    // The signature "ass" stands for a list of strings and then one string. If the call fails, the
    // folder around the file is opened instead.
    sessionBus
      .call(name, "/org/freedesktop/FileManager1", name, "ShowItems", "ass", items)
      .catch(() => openOutside(dirname(path)));
  },
};

export const screen = {
  getAllDisplays: () => [screen.getPrimaryDisplay()],
  getPrimaryDisplay: () => {
    // Without a display both numbers fall back, which gives 1920 by 1080.
    const { width = 1920, height = 1080 } = getDisplay() ?? {};
    const area = { x: 0, y: 0, width, height };
    return {
      rotation: 0,
      scaleFactor: 1,
      touchSupport: "unknown",
      size: { width, height },
      workArea: area,
      workAreaSize: { width, height },
    };
  },
};

export const dialog = {
  showMessageBox,
  showErrorBox(title: string, message: string): void {
    const options: MessageBoxOptions = { type: "error", title, message };
    // Before the application is ready, or when the box fails, the message goes to the console.
    if (app.isReady()) showMessageBox(options).catch(() => console.error(`${title}: ${message}`));
    else console.error(`${title}: ${message}`);
  },
};

export const nativeImage = { createFromPath: (path: string) => ({ path }) };
export const systemPreferences = { askForMediaAccess: async (_type: string) => true };
