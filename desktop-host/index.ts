import { session } from "./session.ts";

export { app } from "./app.ts";
export { BaseWindow, WebContentsView } from "./base-window.ts";
export { BrowserWindow } from "./browser-window.ts";
export { dialog, nativeImage, nativeTheme, powerMonitor, screen, shell } from "./desktop-services.ts";
export { ipcMain } from "./ipc-main.ts";
export { net } from "./net.ts";
export { session } from "./session.ts";
export { safeStorage } from "./session-bus/key-ring.ts";
export { Menu } from "./session-bus/menu.ts";
export { Notification } from "./session-bus/notification.ts";
export { Tray } from "./session-bus/tray.ts";

export const protocol = {
  registerSchemesAsPrivileged(): void {},
  handle: session.defaultSession.protocol.handle,
};
export const systemPreferences = { askForMediaAccess: async () => true };
