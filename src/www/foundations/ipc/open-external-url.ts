import { AppChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";

/** Opens an address outside the client. The main process lets only harmless schemes out. */
export function openExternalUrl(url: string): void {
  appEmitter.emit("ipc", { type: AppChannel.OPEN_URL, data: { url } });
}
