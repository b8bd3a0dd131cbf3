/*
 * Adds to a page window the list of open windows and the question whether one may close. That
 * question is the "close" event, whose listeners can prevent it; #wasAsked remembers a yes, so the
 * end of the page does not raise it again.
 */
import { app } from "#host/app.ts";
import { session } from "#host/engine/session.ts";
import { type Bounds, PageWindow, type PageWindowOptions } from "./page-window.ts";
import type { WebContents } from "./web-contents.ts";

const windows = new Set<BrowserWindow>();

export class BrowserWindow extends PageWindow {
  #wasAsked = false;

  constructor(options: PageWindowOptions = {}) {
    super(session.fromPartition(options.webPreferences?.partition ?? ""), options);
    windows.add(this);
    this.once("closed", () => {
      // Removed before counting, so a size of 0 means this was the last window.
      windows.delete(this);
      if (windows.size === 0) app.onLastWindowClosed();
    });
    this.webContents.mayClose = () => this.#mayClose();
    // A page that has not finished loading is closed unasked.
    this.webContents.prependOnceListener("destroyed", () => this.#wasAsked || this.isClosed || this.#mayClose());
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

  getNormalBounds(): Bounds {
    return { x: 0, y: 0, ...this.bounds };
  }

  override destroy(): void {
    // Set before the page goes, so its "destroyed" event raises no "close": destroy() cannot be
    // prevented.
    this.#wasAsked = true;
    super.destroy();
  }

  /** Asks the page as a person's click would. */
  close(): void {
    if (this.#mayClose()) this.destroy();
  }

  #mayClose(): boolean {
    let isPrevented = false;
    const preventDefault = () => {
      isPrevented = true;
    };
    this.emit("close", { preventDefault });
    // A refusal sets this back to false, and the next attempt asks again.
    this.#wasAsked = !isPrevented;
    return !isPrevented;
  }
}
