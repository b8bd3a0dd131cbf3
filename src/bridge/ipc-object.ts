import { ipcRenderer } from "electron";
import { ipcChannels } from "#shared/ipc.ts";
import type { IpcBridge, IpcListener } from "#shared/window-bridge.ts";

const channels = new Set<string>(Object.values(ipcChannels).flatMap(group => Object.values(group)));

/** Nothing of the messaging machinery reaches the page: its listeners get an empty event and the plain values. */
export function createIpcObject(): IpcBridge {
  // Functions lose their identity on the way over the isolated bridge when they are passed twice, so the last one wins.
  const wrapped = new Map<string, Map<IpcListener, (event: unknown, ...args: unknown[]) => void>>();
  return {
    on(channel, listener) {
      if (!channels.has(channel)) return;
      const receive = (_event: unknown, ...args: unknown[]) => listener(undefined, ...args);
      const known = wrapped.get(channel) ?? new Map();
      wrapped.set(channel, known.set(listener, receive));
      ipcRenderer.on(channel, receive);
    },
    send(channel, ...args) {
      if (channels.has(channel)) ipcRenderer.send(channel, ...args);
    },
    invoke(channel, ...args) {
      if (channels.has(channel)) return ipcRenderer.invoke(channel, ...args);
      return Promise.reject(new Error(`Unknown channel: ${channel}`));
    },
    removeListener(channel, listener) {
      const receive = wrapped.get(channel)?.get(listener);
      if (!receive) return;
      wrapped.get(channel)?.delete(listener);
      ipcRenderer.removeListener(channel, receive);
    },
  };
}
