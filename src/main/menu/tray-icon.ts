/*
 * Keeps the tray icon and its menu in step with the unread counter, the system theme and the state
 * of the window. The single trayIcon owns the Tray object, and its render method both creates it
 * and changes its picture. The context menu is rebuilt on window events, so it first appears once
 * a window has caused one. Quitting destroys the icon.
 */
import { join } from "node:path";
import { app, BrowserWindow, Menu, nativeImage, nativeTheme, Tray } from "electron";
import { isNightlyBuild } from "#main/edition.ts";
import { mainI18n } from "#main/i18n.ts";
import { onMessage } from "#main/ipc/ipc.ts";
import { mainLog } from "#main/log.ts";
import { appDir, isMac, isWindows } from "#main/platform.ts";
import { focusWindow } from "#main/windows/focus-window.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";
import { AppChannel, CommonChannel } from "#shared/ipc.ts";

/**
 * On Windows a nightly build with a counter gives "trayNightlyDotIcon.ico". On macOS the
 * "Template" ending tells the system to recolour the picture to suit the menu bar.
 */
function imagePath(hasCounter: boolean): string {
  const dot = hasCounter ? "Dot" : "";
  if (isMac) return join(appDir, "assets/darwin", `tray${dot}Template.png`);
  if (isWindows) return join(appDir, "assets/win32", `tray${isNightlyBuild ? "Nightly" : ""}${dot}Icon.ico`);
  return join(appDir, "assets/linux", `tray${dot}.png`);
}

class TrayIcon {
  hasCounter = false;
  tray: Tray | undefined;
  #hasFailed = false;

  isShown(): boolean {
    return Boolean(this.tray && !this.tray.isDestroyed());
  }

  setCounter(count: number): void {
    const hasCounter = count !== 0;
    // Only the step between zero and non-zero changes the picture: going from 0 to 3 redraws,
    // going from 3 to 5 does not.
    if (hasCounter === this.hasCounter) return;
    this.hasCounter = hasCounter;
    this.render();
  }

  setContextMenu(menu: Menu): void {
    if (this.isShown()) this.tray?.setContextMenu(menu);
  }

  /**
   * An existing tray gets a new picture and is not created again, which keeps its click listener
   * and menu. Returns undefined where the tray can't be made.
   */
  render(): Tray | undefined {
    try {
      const image = nativeImage.createFromPath(imagePath(this.hasCounter));
      if (this.tray) this.tray.setImage(image);
      else this.tray = new Tray(image);
      return this.tray;
    } catch (error) {
      // Some desktops have no tray: once is enough to know it.
      if (!this.#hasFailed) {
        mainLog.error(toBaseAppError(error, { sourceMethod: "render", message: "[Tray] Catched error:" }));
      }
      // This silences only the log; later calls still try to render.
      this.#hasFailed = true;
      return undefined;
    }
  }

  destroy(): void {
    this.tray?.destroy();
    this.tray = undefined;
  }
}

export const trayIcon = new TrayIcon();

const firstWindow = () => BrowserWindow.getAllWindows()[0];

/** Without a window this is what a click on the application's icon does: the start opens one. */
function bringForward(): void {
  const window = firstWindow();
  if (window) focusWindow(window);
  else app.emit("activate");
}

/**
 * A menu's label is fixed when it is built, so each change of the window's visibility needs a new
 * menu. A minimized window counts as hidden and gets the label for showing.
 */
function refreshMenu(): void {
  const window = firstWindow();
  const isVisible = Boolean(window?.isVisible() && !window.isMinimized());
  const toggle = () => {
    const current = firstWindow();
    // The action follows the visibility the label was built from, while the window is fetched
    // afresh, as the earlier one may be gone.
    if (current && isVisible) current.hide();
    else bringForward();
  };
  trayIcon.setContextMenu(
    Menu.buildFromTemplate([
      { label: mainI18n(isVisible ? "common.hide_app" : "common.show_app"), click: toggle },
      { label: mainI18n("common.quit"), role: "quit" },
    ]),
  );
}

export function setupTray(): void {
  onMessage(CommonChannel.COUNTER, payload => {
    const { value } = (payload ?? {}) as { value?: unknown };
    if (typeof value === "number") trayIcon.setCounter(value);
  });
  // Electron allows a Tray only after the app is ready. The click listener is attached once, to
  // the object that later renders reuse.
  app.whenReady().then(() => {
    const tray = trayIcon.render();
    tray?.on("click", bringForward);
  });
  nativeTheme.on("updated", () => trayIcon.render());
  // Has to be registered before the first window is created, since windows that already exist do
  // not raise this event.
  app.on("browser-window-created", (_event, window) => {
    mainLog.info("app browser window created");
    window.on("focus", refreshMenu);
    window.on("blur", refreshMenu);
    window.on("hide", refreshMenu);
    window.on("restore", refreshMenu);
    window.on("minimize", refreshMenu);
    window.on("show", () => {
      refreshMenu();
      if (isWindows) window.webContents.send(AppChannel.ICON_TASKBAR, app.getBadgeCount());
    });
  });
  app.on("before-quit", () => trayIcon.destroy());
}
