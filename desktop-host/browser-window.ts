/*
 * Keeps a register of open windows and connects each one with the application. A window registers
 * itself, sets its closing question, opens its page and is then announced, in that order. Lookups
 * read the same register, which a window leaves on "closed".
 */
import { app } from "./app.ts";
import { PageWindow, type PageWindowOptions } from "./page-window.ts";
import { session } from "./session.ts";
import type { WebContents } from "./web-contents.ts";

const windows = new Set<BrowserWindow>();

export class BrowserWindow extends PageWindow {
  constructor(options: PageWindowOptions = {}) {
    super(session.fromPartition(options.webPreferences?.partition ?? ""), options);
    windows.add(this);
    this.once("closed", () => {
      // Deleting comes before the size check: with one window left, the size goes from 1 to 0 and
      // the application hears of it.
      windows.delete(this);
      if (windows.size === 0) app.emit("window-all-closed");
    });
    this.webContents.mayClose = () => this.#mayClose();
    this.webContents.open();
    app.emit("browser-window-created", {}, this);
  }

  static getAllWindows(): BrowserWindow[] {
    return [...windows];
  }

  static fromWebContents(contents: WebContents): BrowserWindow | null {
    return [...windows].find(window => window.webContents === contents) ?? null;
  }

  loadURL(url: string): Promise<void> {
    return this.webContents.loadURL(url);
  }

  getNormalBounds() {
    return { x: 0, y: 0, ...this.bounds };
  }

  isDestroyed = () => this.isClosed;
  isVisible = () => this.isShown && !this.isClosed;
  isMinimized = () => this.minimized;

  setAlwaysOnTop(isAbove: boolean): void {
    this.keepAbove(isAbove);
  }

  #mayClose(): boolean {
    let isPrevented = false;
    // Listeners run within emit, so the flag is settled when it is read; preventDefault called
    // after an await comes too late.
    this.emit("close", {
      preventDefault: () => {
        isPrevented = true;
      },
    });
    return !isPrevented;
  }
}
