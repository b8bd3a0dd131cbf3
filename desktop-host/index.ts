import { session } from "./session.ts";

export { app } from "./app.ts";
export { BaseWindow, WebContentsView } from "./base-window.ts";
export { BrowserWindow } from "./browser-window.ts";
export {
  dialog,
  Menu,
  nativeImage,
  nativeTheme,
  powerMonitor,
  safeStorage,
  screen,
  shell,
  Tray,
} from "./desktop-services.ts";
export { ipcMain } from "./ipc-main.ts";
export { net } from "./net.ts";
export { session } from "./session.ts";

export const protocol = {
  registerSchemesAsPrivileged(): void {},
  handle: session.defaultSession.protocol.handle,
};
export const systemPreferences = { askForMediaAccess: async () => true };
export class Notification {}
