/*
 * Makes several engine windows behave as one window with stacked views. A view reports through
 * onSized when it gets bounds; the window then makes it #top, and #update shows it and hides the
 * others. Adding a view also puts it on top, but what is on screen changes only with the next
 * sizing or show(). Focus, minimizing and the like go to the top view.
 */
import { EventEmitter } from "node:events";
import { session } from "#host/engine/session.ts";
import { type Bounds, PageWindow, type PageWindowOptions } from "./page-window.ts";
import type { WebContents } from "./web-contents.ts";
import type { WebPreferences } from "./web-contents-types.ts";

/** Each view is an engine window; of the views of one window only the one that was sized last is shown. */
export class WebContentsView {
  readonly window: PageWindow;
  onSized: (view: WebContentsView) => void = () => {};

  constructor({ webPreferences = {} }: { webPreferences?: WebPreferences } = {}) {
    const owner = session.fromPartition(webPreferences.partition ?? "");
    // Starts hidden, because the BaseWindow decides when a view is seen.
    this.window = new PageWindow(owner, { show: false, webPreferences });
  }

  get webContents(): WebContents {
    return this.window.webContents;
  }

  setBounds({ width, height }: Bounds): void {
    // Position is ignored and the old one kept; only the size is taken over.
    this.window.bounds = { ...this.window.bounds, width, height };
    this.onSized(this);
  }
}

export class BaseWindow extends EventEmitter<{ closed: []; resize: [] }> {
  readonly #views = new Set<WebContentsView>();
  readonly #size: { width: number; height: number };
  #top: WebContentsView | undefined;
  #isShown = false;
  #isDestroyed = false;

  constructor({ width = 800, height = 600 }: PageWindowOptions = {}) {
    super();
    this.#size = { width, height };
  }

  readonly contentView = {
    addChildView: (view: WebContentsView): void => {
      this.#views.add(view);
      this.#top = view;
      // Gives the view the window's size without going through setBounds, so nothing is shown yet.
      Object.assign(view.window.bounds, this.#size);
      view.onSized = () => {
        this.#top = view;
        this.#update();
      };
      // Closing one view's window closes the whole, unless that view was removed before.
      view.window.once("closed", () => this.#views.has(view) && this.destroy());
    },
    removeChildView: (view: WebContentsView): void => {
      this.#views.delete(view);
      view.window.hide();
    },
  };

  getContentBounds(): Bounds {
    return { x: 0, y: 0, ...this.#size };
  }

  show(): void {
    this.#isShown = true;
    this.#update();
  }

  focus(): void {
    this.#top?.window.focus();
  }

  setAlwaysOnTop(isAbove: boolean): void {
    this.#top?.window.setAlwaysOnTop(isAbove);
  }

  isMinimized(): boolean {
    return this.#top?.window.isMinimized() ?? false;
  }

  restore(): void {
    this.#top?.window.restore();
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  destroy(): void {
    if (this.#isDestroyed) return;
    // Set before the views go, since a "closed" event from one of them calls destroy() again and
    // must end at the test above.
    this.#isDestroyed = true;
    for (const view of this.#views) view.window.destroy();
    this.emit("closed");
  }

  #update(): void {
    // Before show(), sizing a view settles which one is on top and leaves it hidden.
    if (!this.#isShown) return;
    for (const view of this.#views) {
      if (view === this.#top) view.window.show();
      else if (view.window.isShown) view.window.hide();
    }
  }
}
