/*
 * Groups pages under a window object that itself holds only a size and a set of views. A view
 * takes its session from its partition and its page from that session. After a view is added, the
 * end of its page ends the window, and destroying the window closes the pages of its views. Both
 * paths meet in one private step.
 */
import { EventEmitter } from "node:events";
import { session } from "./session.ts";
import { WebContents, type WebPreferences } from "./web-contents.ts";

/** A page that joins a window later. It opens with its first address. */
export class WebContentsView {
  readonly webContents: WebContents;

  constructor({ webPreferences = {} }: { webPreferences?: WebPreferences } = {}) {
    const owner = session.fromPartition(webPreferences.partition ?? "");
    this.webContents = new WebContents(owner, webPreferences, () => owner.openPage());
  }

  setBounds(): void {}
}

export class BaseWindow extends EventEmitter {
  #views = new Set<WebContentsView>();
  #destroyed = false;
  readonly #size: { width: number; height: number };

  constructor({ width = 800, height = 600 }: { width?: number; height?: number } = {}) {
    super();
    this.#size = { width, height };
  }

  readonly contentView = {
    addChildView: (view: WebContentsView): void => {
      this.#views.add(view);
      view.webContents.once("destroyed", () => this.#close());
    },
    removeChildView: (view: WebContentsView): void => {
      this.#views.delete(view);
    },
  };

  getContentBounds() {
    return { x: 0, y: 0, ...this.#size };
  }

  show(): void {}

  isDestroyed(): boolean {
    return this.#destroyed;
  }

  destroy(): void {
    for (const view of this.#views) view.webContents.close();
    this.#close();
  }

  #close(): void {
    // Closing a page can lead back here through its "destroyed" listener, so the flag makes
    // "closed" go out once.
    if (this.#destroyed) return;
    this.#destroyed = true;
    this.emit("closed");
  }
}
