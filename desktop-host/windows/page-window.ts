/*
 * Joins two views of one window: the page, driven through WebContents, and the X11 window that the
 * engine opened for it, reached through the display. Opening the page starts a search for that
 * window by the page's window name, and calls that need it wait on the #native promise. What the
 * display reports comes back through #onChange, which updates bounds and raises window events.
 * Sizing, minimizing and restoring go through browser commands instead. Once isClosed is set,
 * native calls and display changes are dropped.
 */
import { EventEmitter } from "node:events";
import { setTimeout as sleep } from "node:timers/promises";
import type { OpenPage } from "#host/engine/browser.ts";
import { emptyPage } from "#host/engine/request-gate.ts";
import type { Session } from "#host/engine/session.ts";
import { getDisplay } from "#host/x11/current-display.ts";
import type { Display } from "#host/x11/display.ts";
import { WebContents } from "./web-contents.ts";
import type { WebPreferences } from "./web-contents-types.ts";

export interface Bounds {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface PageWindowOptions extends Partial<Bounds> {
  minWidth?: number;
  minHeight?: number;
  title?: string;
  icon?: string;
  backgroundColor?: string;
  show?: boolean;
  webPreferences?: WebPreferences;
}

export interface CloseEvent {
  preventDefault(): void;
}
export interface WindowEvents {
  close: [event: CloseEvent];
  closed: [];
  show: [];
  hide: [];
  focus: [];
  blur: [];
  minimize: [];
  restore: [];
  move: [];
  resize: [];
}

/**
 * Milliseconds that the search for the X window may last, with a pause of 10 between tries.
 */
const searchTime = 5000;

/** A page in an engine window of its own. Showing and hiding go to the display, which the engine cannot be asked for. */
export class PageWindow extends EventEmitter<WindowEvents> {
  readonly webContents: WebContents;
  /**
   * What was asked for, not what the display reports. #findNative reads it when the window turns
   * up.
   */
  isShown: boolean;
  minimized = false;
  isClosed = false;
  /**
   * A missing x or y means centred on the screen, until the display reports a real position.
   */
  bounds: Partial<Bounds> & { width: number; height: number };
  readonly #minimum: { width: number; height: number };
  /**
   * Pending until the page has opened and the search has ended; undefined where there is no
   * display or no window was found in time.
   */
  readonly #native: Promise<{ display: Display; id: number } | undefined>;

  constructor(session: Session, options: PageWindowOptions) {
    super();
    const { x, y, width = 800, height = 600, minWidth = 0, minHeight = 0, show = true, webPreferences } = options;
    this.#minimum = { width: minWidth, height: minHeight };
    this.isShown = show;
    // A position counts only as a pair: x = 10 without y is dropped, and the window is centred.
    this.bounds = { ...(x !== undefined && y !== undefined && { x, y }), width, height };
    // The resolver is taken out of the promise because the search starts later, inside the
    // callback below.
    let found: (native: { display: Display; id: number } | undefined) => void = () => {};
    this.#native = new Promise(resolve => {
      found = resolve;
    });
    // Runs when the page is first needed. Neither the search nor the sizing is awaited, as a
    // search of several seconds would hold back the page itself.
    this.webContents = new WebContents(session, webPreferences ?? {}, async () => {
      const page = await session.openPage();
      this.#findNative(page.windowName).then(found);
      this.#setBounds(page).catch(() => {});
      return page;
    });
    const { title = "", backgroundColor = "" } = options;
    this.webContents.hostPage = `${emptyPage}<title>${title}</title><body style="background:${backgroundColor}">`;
    this.webContents.once("destroyed", () => this.#onClosed());
  }

  /**
   * The size is stored first, because #setBounds reads it from the field once the page is there.
   * Reading opened also opens a page that nothing has asked for yet.
   */
  resize(width: number, height: number): void {
    this.bounds = { ...this.bounds, width, height };
    this.webContents.opened.then(page => this.#setBounds(page)).catch(() => {});
  }

  async #setBounds({ browser, sessionId }: OpenPage): Promise<void> {
    const { width, height } = this.bounds;
    // Without a display the window's own size stands in for the screen, which puts the window at
    // 0, 0.
    const screen = getDisplay() ?? { width, height };
    // An 800 by 600 window on a 1920 by 1080 screen lands at 560, 240. One larger than the screen
    // would get a negative offset, so that becomes 0.
    const left = this.bounds.x ?? Math.max(0, Math.round((screen.width - width) / 2));
    const top = this.bounds.y ?? Math.max(0, Math.round((screen.height - height) / 2));
    const send = <T>(method: string, params?: object) => browser.pipe.send<T>(method, params, sessionId);
    const { windowId } = await send<{ windowId: number }>("Browser.getWindowForTarget");
    await send("Browser.setWindowBounds", { windowId, bounds: { left, top, width, height } });
  }

  show(): void {
    this.isShown = true;
    this.minimized = false;
    this.#onNative((display, id) => {
      display.map(id);
      display.raise(id);
    });
    this.webContents.setHidden(false);
  }

  hide(): void {
    this.isShown = false;
    this.#onNative((display, id) => display.unmap(id));
    this.webContents.setHidden(true);
  }

  /**
   * The flag changes at once; the event follows when the engine has answered both commands in
   * #setState.
   */
  minimize(): void {
    this.minimized = true;
    this.#setState("minimized").catch(() => {});
  }

  restore(): void {
    this.minimized = false;
    this.#setState("normal").catch(() => {});
  }

  isDestroyed(): boolean {
    return this.isClosed;
  }

  /**
   * A minimized window still counts as visible.
   */
  isVisible(): boolean {
    return this.isShown && !this.isClosed;
  }

  isMinimized(): boolean {
    return this.minimized;
  }

  /**
   * Closing the contents emits "destroyed", which already leads to #onClosed; the second call then
   * finds isClosed set and does nothing.
   */
  destroy(): void {
    this.webContents.close();
    this.#onClosed();
  }

  focus(): void {
    this.#onNative((display, id) => void display.focus(id));
    this.webContents.focus();
  }

  setAlwaysOnTop(isAbove: boolean): void {
    this.#onNative((display, id) => void display.setState(id, "ABOVE", isAbove));
  }

  /** The desktop's own hint that something waits in the window. */
  flashFrame(isFlashing: boolean): void {
    this.#onNative((display, id) => void display.setState(id, "DEMANDS_ATTENTION", isFlashing));
  }

  async #setState(windowState: "minimized" | "normal"): Promise<void> {
    const { windowId } = await this.webContents.command<{ windowId: number }>("Browser.getWindowForTarget");
    await this.webContents.command("Browser.setWindowBounds", { windowId, bounds: { windowState } });
    this.emit(windowState === "minimized" ? "minimize" : "restore");
  }

  /**
   * Calls made before the window is found wait on the promise and then run in the order they were
   * made. Even afterwards the action runs a moment later, not within the call.
   */
  #onNative(act: (display: Display, id: number) => void): void {
    this.#native.then(native => native && !this.isClosed && act(native.display, native.id));
  }

  async #findNative(name: string): Promise<{ display: Display; id: number } | undefined> {
    const display = getDisplay();
    if (!display) return undefined;
    // The pause is the loop's step, so continue waits as well. Closing the window ends the search
    // early.
    for (const end = Date.now() + searchTime; Date.now() < end && !this.isClosed; await sleep(10)) {
      const id = await display.findWindow(name);
      if (id === undefined) continue;
      // Watching comes before unmapping, so that the unmap below is itself reported as "hide".
      display.watch(id);
      display.on("change", this.#onChange(display, id));
      // The window may have been created with show false, or hidden while the search was running.
      if (!this.isShown) display.unmap(id);
      return { display, id };
    }
    return undefined;
  }

  #onChange(display: Display, id: number) {
    const listener = async (event: string, window: number) => {
      // The display reports changes of all watched windows to all listeners, so those of other
      // windows are passed over.
      if (window !== id || this.isClosed) return;
      if (event === "map") this.emit("show");
      else if (event === "unmap") this.emit("hide");
      else if (event === "focus" || event === "blur") this.emit(event);
      if (event !== "configure") return;
      // The change carries just a kind and a window, so the new place and size have to be asked
      // for.
      const bounds = await display.bounds(id);
      if (!bounds || this.isClosed) return;
      const { width, height } = this.bounds;
      // With 800 by 600 stored, a report of 900 by 600 is a "resize", and one of the same size a
      // "move".
      const isResized = bounds.width !== width || bounds.height !== height;
      this.bounds = bounds;
      const least = this.#minimum;
      // With a minimum of 400 by 300, a window dragged to 350 by 500 is set back to 400 by 500.
      if (bounds.width < least.width || bounds.height < least.height) {
        this.resize(Math.max(bounds.width, least.width), Math.max(bounds.height, least.height));
      }
      this.emit(isResized ? "resize" : "move");
    };
    // The display outlives the window, and would otherwise keep a listener for each window that
    // ever closed.
    this.once("closed", () => display.off("change", listener));
    return listener;
  }

  #onClosed(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    this.emit("closed");
  }
}
