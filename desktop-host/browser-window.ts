import { EventEmitter } from "node:events";
import { session } from "./session.ts";
import { WebContents, type WebPreferences } from "./web-contents.ts";

export interface WindowOptions {
  width?: number;
  height?: number;
  title?: string;
  webPreferences?: WebPreferences;
}

const windows = new Set<BrowserWindow>();

export class BrowserWindow extends EventEmitter {
  readonly webContents: WebContents;

  constructor({ width = 800, height = 600, webPreferences = {} }: WindowOptions = {}) {
    super();
    const owner = session.fromPartition(webPreferences.partition ?? "");
    this.webContents = new WebContents(owner, webPreferences, owner.openPage());
    this.webContents.once("destroyed", () => {
      windows.delete(this);
      this.emit("closed");
    });
    windows.add(this);
    this.#setBounds({ width, height });
  }

  static getAllWindows(): BrowserWindow[] {
    return [...windows];
  }

  loadURL(url: string): Promise<void> {
    return this.webContents.loadURL(url);
  }

  destroy(): void {
    this.webContents.command("Page.close").catch(() => {});
  }

  async #setBounds(bounds: object): Promise<void> {
    try {
      const { windowId } = await this.webContents.command<{ windowId: number }>("Browser.getWindowForTarget");
      await this.webContents.command("Browser.setWindowBounds", { windowId, bounds });
    } catch {
      // The window has closed meanwhile.
    }
  }
}
