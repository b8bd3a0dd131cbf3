/*
 * Receives messages from pages in two ways: as events for any number of listeners, through the
 * inherited emitter, and as calls to a single handler per channel whose result is returned to
 * whoever asked.
 */
import { EventEmitter } from "node:events";
import type { WebContents } from "./windows/web-contents.ts";

export interface IpcMainInvokeEvent {
  sender: WebContents;
  senderFrame: { url: string; parent: null } | null;
}
export interface IpcMainEvent extends IpcMainInvokeEvent {
  returnValue: unknown;
}
type Handler = (event: IpcMainInvokeEvent, ...args: unknown[]) => unknown;

class IpcMain extends EventEmitter<Record<string, [event: IpcMainEvent, ...args: unknown[]]>> {
  readonly #handlers = new Map<string, Handler>();

  handle(channel: string, handler: Handler): void {
    // A second handler for the same channel replaces the first.
    this.#handlers.set(channel, handler);
  }

  removeHandler(channel: string): void {
    this.#handlers.delete(channel);
  }

  async answer(channel: string, event: IpcMainInvokeEvent, args: unknown[]): Promise<unknown> {
    const handler = this.#handlers.get(channel);
    // Inside an async method this becomes a rejection, as does an exception from the handler
    // itself.
    if (!handler) throw new Error(`No handler registered for '${channel}'`);
    return handler(event, ...args);
  }
}

export const ipcMain = new IpcMain();
