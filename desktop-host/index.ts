/*
 * Gathers what the host offers to the rest of the program behind one import, and adds a protocol
 * object and the start-up check. Loading it creates the default session, because its scheme
 * handler function is read at once, but no browser starts through that.
 */
import { app } from "./app.ts";
import { session } from "./engine/session.ts";
import { checkRequirements } from "./requirements.ts";

export { app } from "./app.ts";
export { dialog, nativeImage, screen, shell, systemPreferences } from "./desktop-services.ts";
export { type Session, session } from "./engine/session.ts";
export { type IpcMainEvent, ipcMain } from "./ipc-main.ts";
export { nativeTheme } from "./native-theme.ts";
export { net } from "./net.ts";
export { powerMonitor } from "./session-bus/desktop-events.ts";
export { safeStorage } from "./session-bus/key-ring.ts";
export { Menu, type MenuItemConstructorOptions } from "./session-bus/menu.ts";
export { Notification } from "./session-bus/notification.ts";
export { Tray } from "./session-bus/tray.ts";
export { BaseWindow, WebContentsView } from "./windows/base-window.ts";
export { BrowserWindow } from "./windows/browser-window.ts";
export type { WebContents } from "./windows/web-contents.ts";

interface CustomScheme {
  scheme: string;
  privileges?: Partial<Record<"standard" | "secure" | "supportFetchAPI" | "stream" | "codeCache", boolean>>;
}

/**
 * The session's handle is an arrow function, so it still reaches its session when taken off its
 * object like this.
 */
export const protocol = {
  /** Inside the engine the scheme is an https origin, which has all of this. */
  registerSchemesAsPrivileged(_schemes: CustomScheme[]): void {},
  handle: session.defaultSession.protocol.handle,
};

// Only hands the check over; it does not run here.
app.prepare = checkRequirements;
