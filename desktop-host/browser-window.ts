import { EventEmitter } from "node:events";
import { app } from "./app.ts";
import { session } from "./session.ts";
import { WebContents, type WebPreferences } from "./web-contents.ts";

interface Bounds {
  x?: number;
  y?: number;
  width: number;
  height: number;
}

export interface WindowOptions extends Partial<Bounds> {
  title?: string;
  webPreferences?: WebPreferences;
}

const windows = new Set<BrowserWindow>();

export class BrowserWindow extends EventEmitter {
  readonly webContents: WebContents;
  #bounds: Bounds;
  #destroyed = false;

  constructor({ x, y, width = 800, height = 600, webPreferences = {} }: WindowOptions = {}) {
    super();
    const owner = session.fromPartition(webPreferences.partition ?? "");
    this.webContents = new WebContents(owner, webPreferences, () => owner.openPage());
    this.webContents.once("destroyed", () => this.#close());
    this.#bounds = { ...(x !== undefined && y !== undefined && { x, y }), width, height };
    windows.add(this);
    this.#applyBounds();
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
    return this.#bounds;
  }

  isDestroyed(): boolean {
    return this.#destroyed;
  }

  isMinimized(): boolean {
    return false;
  }

  isVisible(): boolean {
    return !this.#destroyed;
  }

  show(): void {}
  hide(): void {}
  restore(): void {}
  setAlwaysOnTop(): void {}

  focus(): void {
    this.webContents.focus();
  }

  destroy(): void {
    this.webContents.close();
    this.#close();
  }

  #close(): void {
    if (this.#destroyed) return;
    this.#destroyed = true;
    windows.delete(this);
    this.emit("closed");
  }

  async #applyBounds(): Promise<void> {
    try {
      const { windowId } = await this.webContents.command<{ windowId: number }>("Browser.getWindowForTarget");
      const { x: left, y: top, width, height } = this.#bounds;
      const bounds = { ...(left !== undefined && { left, top }), width, height };
      await this.webContents.command("Browser.setWindowBounds", { windowId, bounds });
    } catch {
      // The window has closed meanwhile.
    }
  }
}
