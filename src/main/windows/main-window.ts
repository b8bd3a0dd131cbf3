/*
 * Creates the main window and keeps the module's reference to it until it is closed. The guards
 * and listeners are attached before the page starts to load, so they already cover its first
 * navigation. Closing hides the window while the tray icon is shown or on macOS, and quits the app
 * otherwise. Size and place are saved shortly after the last change.
 */
import { join } from "node:path";
import { app, BrowserWindow, nativeTheme, screen } from "electron";
import { installEditor } from "#main/editor/editor-commands.ts";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { trayIcon } from "#main/menu/tray-icon.ts";
import { appDir, isMac } from "#main/platform.ts";
import { drawNonce } from "#main/scheme/page-policy.ts";
import { setSetting } from "#main/settings/settings.ts";
import { startsHidden } from "#main/start/autostart.ts";
import { recoverFromCrashes } from "#main/start/crash-recovery.ts";
import { installNavigationGuard } from "./navigation-guard.ts";
import { fitBounds } from "./window-bounds.ts";

const mainPage = "www/index.html";
const saveDelay = 500;
/** The frame's tone of each theme, so that the window never flashes before its page is there. */
const windowColors = { light: "#ffffff", dark: "#1a2224" };

let mainWindow: BrowserWindow | undefined;
let isQuitting = false;
// This event comes before the windows are asked to close. Without the flag, the "close" handler
// would prevent every close while the tray icon is shown, and the app could not quit.
app.on("before-quit", () => {
  isQuitting = true;
});

export const getMainWindow = (): BrowserWindow | undefined => mainWindow;

/** Every window takes the user's choice for the system's, also the sign-in and dialogs. */
export function applyTheme(theme: unknown): void {
  // Anything but the two known names, undefined included, follows the system.
  nativeTheme.themeSource = theme === "dark" || theme === "light" ? theme : "system";
}

export const chooseWindowColor = (): string => windowColors[nativeTheme.shouldUseDarkColors ? "dark" : "light"];

export function createMainWindow({ windowColor, size }: { windowColor: string; size: unknown }): BrowserWindow {
  drawNonce(mainPage);
  const origin = `${mainConfig.protocolName}://files`;
  const window = new BrowserWindow({
    ...fitBounds(
      size,
      screen.getAllDisplays().map(display => display.workArea),
    ),
    minWidth: 480,
    minHeight: 480,
    title: String(mainConfig.default.get("title")),
    icon: join(appDir, "assets/linux/512x512.png"),
    backgroundColor: windowColor,
    show: !(startsHidden() && trayIcon.isShown()),
    webPreferences: {
      preload: join(appDir, "bridge.cjs"),
      contextIsolation: true,
      nodeIntegration: false,
      sandbox: true,
      spellcheck: true,
    },
  });
  mainWindow = window;
  installNavigationGuard(window, origin);
  installEditor(window);
  recoverFromCrashes(window);
  keepBounds(window);
  window.on("focus", () => window.flashFrame(false));
  window.on("close", event => {
    if (isQuitting) return;
    if (trayIcon.isShown() || isMac) {
      event.preventDefault();
      window.hide();
    } else {
      app.quit();
    }
  });
  window.on("closed", () => {
    // A destroyed window throws when used, so getMainWindow() must stop handing it out.
    mainWindow = undefined;
  });
  window
    .loadURL(`${origin}/${mainPage}`)
    .catch((error: Error) => mainLog.error("Main page did not load", error.message));
  return window;
}

function keepBounds(window: BrowserWindow): void {
  let timer: NodeJS.Timeout | undefined;
  const save = () => {
    // Each event restarts the wait: resizes at 0, 100 and 200 ms lead to one save at 700 ms.
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (window.isDestroyed() || window.isMinimized()) return;
      // The normal bounds are those outside the maximized or full-screen state, so the window can
      // return to them after a restart.
      setSetting("size", window.getNormalBounds()).catch((error: Error) =>
        mainLog.warn("Could not keep the window's size", error.message),
      );
    }, saveDelay);
  };
  window.on("resize", save);
  window.on("move", save);
  window.on("closed", () => clearTimeout(timer));
}
