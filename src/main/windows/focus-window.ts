import type { BaseWindow, BrowserWindow } from "electron";
import { isWindows } from "#main/platform.ts";

export function focusWindow(window: BaseWindow | BrowserWindow): void {
  if (window.isMinimized()) window.restore();
  // Windows does not bring a window forward that belongs to another process than the active one, unless it is on top.
  if (isWindows) window.setAlwaysOnTop(true);
  window.show();
  window.focus();
  if (isWindows) window.setAlwaysOnTop(false);
}
