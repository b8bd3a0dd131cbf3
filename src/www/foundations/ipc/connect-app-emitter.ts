import { type IpcEvent, ipcChannels } from "#shared/ipc.ts";
import type { IpcBridge } from "#shared/window-bridge.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";

const channels = new Set<string>(Object.values(ipcChannels).flatMap(group => Object.values(group)));

/** Makes the page's bus reach the main process, and the main process the bus. */
export function connectAppEmitter(
  ipc: IpcBridge,
  emitter: Pick<typeof appEmitter, "emit" | "addListener"> = appEmitter,
) {
  // What came from the main process must not go back to it.
  const received = new WeakSet<IpcEvent>();
  for (const channel of channels) {
    ipc.on(channel, (_event, data) => {
      const event = { type: channel, data };
      received.add(event);
      emitter.emit("ipc", event);
    });
  }
  emitter.addListener("ipc", event => {
    if (!received.has(event)) ipc.send(event.type, event.data);
  });
}
