import { spawn } from "node:child_process";
import { EventEmitter } from "node:events";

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
    const area = { x: 0, y: 0, width: 1920, height: 1080 };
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

export const safeStorage = {
  isEncryptionAvailable: () => false,
  getSelectedStorageBackend: () => "basic_text",
};

export const dialog = {
  showErrorBox: (title: string, text: string) => console.error(`${title}: ${text}`),
  async showMessageBox({ message, cancelId = 0 }: { message: string; cancelId?: number }) {
    console.log(message);
    return { response: cancelId };
  },
};

export class Menu {
  items: object[] = [];
  static buildFromTemplate(): Menu {
    return new Menu();
  }
  static setApplicationMenu(): void {}
}

export class Tray {
  constructor() {
    throw new Error("This desktop has no tray");
  }
}

export const nativeImage = { createFromPath: (path: string) => ({ path }) };
