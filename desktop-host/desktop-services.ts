import { spawn } from "node:child_process";
import { EventEmitter } from "node:events";
import { showMessageBox } from "./message-box.ts";
import { getDisplay } from "./x11/current-display.ts";

export const shell = {
  async openExternal(url: string): Promise<void> {
    spawn("xdg-open", [url], { stdio: "ignore", detached: true })
      .on("error", () => {})
      .unref();
  },
};

export const nativeTheme = Object.assign(new EventEmitter(), { shouldUseDarkColors: false });
export const powerMonitor = new EventEmitter();

export const screen = {
  getAllDisplays: () => [screen.getPrimaryDisplay()],
  getPrimaryDisplay: () => {
    const { width = 1920, height = 1080 } = getDisplay() ?? {};
    const area = { x: 0, y: 0, width, height };
    return {
      rotation: 0,
      scaleFactor: 1,
      touchSupport: "unknown",
      size: { width: area.width, height: area.height },
      workArea: area,
      workAreaSize: { width: area.width, height: area.height },
    };
  },
};

export const dialog = {
  showMessageBox,
  showErrorBox: (title: string, message: string) => void showMessageBox({ title, message }),
};

export const nativeImage = { createFromPath: (path: string) => ({ path }) };
