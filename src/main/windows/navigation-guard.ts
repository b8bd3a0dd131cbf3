import type { BrowserWindow } from "electron";
import { openExternal } from "./external-protocol.ts";

/** A window with the bridge on board shows our own pages only and opens no child windows. */
export function installNavigationGuard(window: BrowserWindow, ownOrigin: string): void {
  const guard = (event: { preventDefault(): void }, url: string) => {
    if (url.startsWith(`${ownOrigin}/`)) return;
    event.preventDefault();
    openExternal(url);
  };
  window.webContents.on("will-navigate", event => guard(event, event.url));
  window.webContents.on("will-redirect", event => event.isMainFrame && guard(event, event.url));
  window.webContents.setWindowOpenHandler(({ url }) => {
    openExternal(url);
    return { action: "deny" };
  });
}
