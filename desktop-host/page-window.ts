/*
 * Keeps a page together with its engine window and drives that window from two sides: size,
 * position and minimising are commands to the engine, while mapping, raising, focus and staying
 * above go to the display. The display's window is found by a random name in the page's first
 * address, and actions asked for earlier wait on a promise until then. What the display reports
 * comes back as events and updates the bounds.
 */
import { randomBytes } from "node:crypto";
import { EventEmitter } from "node:events";
import { setTimeout as sleep } from "node:timers/promises";
import type { OpenPage } from "./browser.ts";
import type { Session } from "./session.ts";
import { blankPage, WebContents, type WebPreferences } from "./web-contents.ts";
import { getDisplay } from "./x11/current-display.ts";
import type { Display } from "./x11/display.ts";

export interface Bounds {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface PageWindowOptions extends Partial<Bounds> {
  show?: boolean;
  webPreferences?: WebPreferences;
}

const searchTime = 5000;

/** A page in an engine window of its own. Showing and hiding go to the display, which the engine cannot be asked for. */
export class PageWindow extends EventEmitter {
  readonly webContents: WebContents;
  isShown: boolean;
  minimized = false;
  isClosed = false;
  bounds: Partial<Bounds> & { width: number; height: number };
  /** The engine names the window's class after its first address, and the display is searched for that. */
  readonly #name = randomBytes(8).toString("hex");
  /**
   * Gives undefined when there is no display or the search runs out; actions are then dropped
   * silently.
   */
  readonly #native: Promise<{ display: Display; id: number } | undefined>;

  constructor(session: Session, { x, y, width = 800, height = 600, show = true, webPreferences }: PageWindowOptions) {
    super();
    this.isShown = show;
    // A position counts only when both coordinates are given; with x alone the window is centred.
    this.bounds = { ...(x !== undefined && y !== undefined && { x, y }), width, height };
    // The resolver is taken out of the promise because the search can start only once the page
    // exists, while show or hide may be called before that.
    let found: (native: { display: Display; id: number } | undefined) => void = () => {};
    this.#native = new Promise(resolve => {
      found = resolve;
    });
    this.webContents = new WebContents(session, webPreferences ?? {}, async () => {
      const page = await session.openPage(blankPage + this.#name);
      // Not awaited, so the page is handed over without waiting for the search, which can take up
      // to searchTime.
      this.#findNative().then(found);
      this.#setBounds(page).catch(() => {});
      return page;
    });
    this.webContents.once("destroyed", () => this.#onClosed());
  }

  resize(width: number, height: number): void {
    this.bounds = { ...this.bounds, width, height };
    this.webContents.opened.then(page => this.#setBounds(page)).catch(() => {});
  }

  async #setBounds({ browser, page }: OpenPage): Promise<void> {
    const { width, height } = this.bounds;
    // On a 1920 by 1080 screen, a window of 800 by 600 lands at 560, 240. Without a display the
    // window's own size stands in, which gives 0, 0, and a window larger than the screen starts at
    // 0 too.
    const screen = getDisplay() ?? { width, height };
    const left = this.bounds.x ?? Math.max(0, Math.round((screen.width - width) / 2));
    const top = this.bounds.y ?? Math.max(0, Math.round((screen.height - height) / 2));
    const send = <T>(method: string, params?: object) => browser.pipe.send<T>(method, params, page.sessionId);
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
    // The flag is set at once, so a search that is still running sees it and unmaps the window
    // when found.
    this.isShown = false;
    this.#onNative((display, id) => display.unmap(id));
    this.webContents.setHidden(true);
  }

  minimize(): void {
    this.minimized = true;
    this.#setState("minimized");
  }

  restore(): void {
    this.minimized = false;
    this.#setState("normal");
  }

  destroy(): void {
    // The page's "destroyed" event may lead to #onClosed as well; the flag there lets only the
    // first call through.
    this.webContents.close();
    this.#onClosed();
  }

  focus(): void {
    this.#onNative((display, id) => void display.focus(id));
    this.webContents.focus();
  }

  keepAbove(isAbove: boolean): void {
    this.#onNative((display, id) => void display.keepAbove(id, isAbove));
  }

  async #setState(windowState: string): Promise<void> {
    const { windowId } = await this.webContents.command<{ windowId: number }>("Browser.getWindowForTarget");
    // The state is sent without position or size, because the protocol refuses those together with
    // "minimized".
    await this.webContents.command("Browser.setWindowBounds", { windowId, bounds: { windowState } });
  }

  #onNative(act: (display: Display, id: number) => void): void {
    // Whether the window is closed is tested when the action runs, not when it is asked for.
    this.#native.then(native => native && !this.isClosed && act(native.display, native.id));
  }

  async #findNative(): Promise<{ display: Display; id: number } | undefined> {
    const display = getDisplay();
    if (!display) return undefined;
    // The pause sits in the loop's last clause, so "continue" also waits 10 ms before the next
    // try.
    for (const end = Date.now() + searchTime; Date.now() < end && !this.isClosed; await sleep(10)) {
      const id = await display.findWindow(this.#name);
      if (id === undefined) continue;
      display.watch(id);
      display.on("change", this.#onChange(display, id));
      if (!this.isShown) display.unmap(id);
      return { display, id };
    }
    return undefined;
  }

  #onChange(display: Display, id: number) {
    const listener = async (event: string, window: number) => {
      // The display reports on other windows too, so each listener picks out its own.
      if (window !== id || this.isClosed) return;
      if (event !== "configure") {
        // "map" and "unmap" become "show" and "hide"; other names are passed on as they are.
        this.emit(event === "map" ? "show" : event === "unmap" ? "hide" : event);
        return;
      }
      const bounds = await display.bounds(id);
      // Tested again, because the window may have closed while the bounds were fetched.
      if (!bounds || this.isClosed) return;
      const { width, height } = this.bounds;
      // Compared before the old bounds are overwritten. A change of both size and position is
      // reported as "resize" only.
      const isResized = bounds.width !== width || bounds.height !== height;
      this.bounds = bounds;
      this.emit(isResized ? "resize" : "move");
    };
    // The display outlives the window, so the listener must be taken off it.
    this.once("closed", () => display.off("change", listener));
    return listener;
  }

  #onClosed(): void {
    if (this.isClosed) return;
    // Set before the event, so a listener that calls destroy() does not cause a second "closed".
    this.isClosed = true;
    this.emit("closed");
  }
}
