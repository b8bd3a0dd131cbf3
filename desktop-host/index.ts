import { session } from "./session.ts";

export { app } from "./app.ts";
export { BrowserWindow } from "./browser-window.ts";
export { ipcMain } from "./ipc-main.ts";
export { net } from "./net.ts";
export { session } from "./session.ts";

export const protocol = {
  registerSchemesAsPrivileged(): void {},
  handle: session.defaultSession.protocol.handle,
};
