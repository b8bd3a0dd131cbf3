import { contextBridge, ipcRenderer } from "electron";
import { ipcChannels } from "#shared/ipc.ts";
import type { IpcBridge, IpcListener } from "#shared/window-bridge.ts";

/** Functions get a new identity each time they cross into the bridge's world, so listeners are known there by number. */
interface IpcPort {
  listen(channel: string, listener: IpcListener): number;
  forget(id: number): void;
  send(channel: string, args: unknown[]): void;
  invoke(channel: string, args: unknown[]): Promise<unknown>;
}

const channels = new Set<string>(Object.values(ipcChannels).flatMap(group => Object.values(group)));

/** Nothing of the messaging machinery reaches the page: its listeners get an empty event and the plain values. */
function createPort(): IpcPort {
  const removals = new Map<number, () => void>();
  let lastId = 0;
  return {
    listen(channel, listener) {
      const id = ++lastId;
      if (!channels.has(channel)) return id;
      const receive = (_event: unknown, ...args: unknown[]) => listener(undefined, ...args);
      ipcRenderer.on(channel, receive);
      removals.set(id, () => ipcRenderer.removeListener(channel, receive));
      return id;
    },
    forget(id) {
      removals.get(id)?.();
      removals.delete(id);
    },
    send(channel, args) {
      if (channels.has(channel)) ipcRenderer.send(channel, ...args);
    },
    invoke(channel, args) {
      if (channels.has(channel)) return ipcRenderer.invoke(channel, ...args);
      return Promise.reject(new Error(`Unknown channel: ${channel}`));
    },
  };
}

/** Runs in the page's own world, sent there as text: it uses nothing from outside. */
function exposeIpcObject(port: IpcPort): void {
  const known = new Map<IpcListener, { channel: string; id: number }[]>();
  const ipcBridge: IpcBridge = {
    on(channel, listener) {
      known.set(listener, [...(known.get(listener) ?? []), { channel, id: port.listen(channel, listener) }]);
    },
    send: (channel, ...args) => port.send(channel, args),
    invoke: (channel, ...args) => port.invoke(channel, args),
    removeListener(channel, listener) {
      const entries = known.get(listener) ?? [];
      const entry = entries.find(candidate => candidate.channel === channel);
      if (!entry) return;
      port.forget(entry.id);
      const others = entries.filter(candidate => candidate !== entry);
      if (others.length > 0) known.set(listener, others);
      else known.delete(listener);
    },
  };
  Object.defineProperty(window, "ipcBridge", { value: Object.freeze(ipcBridge), enumerable: true });
}

export function exposeIpcBridge(): void {
  contextBridge.executeInMainWorld({ func: exposeIpcObject, args: [createPort()] });
}
