import { CommonChannel, type ContextMenuActionType, type IpcEvent, LogChannel, WsTrafficChannel } from "#shared/ipc.ts";
import { NamedEventEmitter } from "#shared/signal/named-event-emitter.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";

export interface ContextMenuAction {
  type: (typeof ContextMenuActionType)[keyof typeof ContextMenuActionType];
  data?: unknown;
}

export interface AppEvents {
  /** Messages from and to the main process, and some that stay inside the page. */
  ipc: [event: IpcEvent];
  request: [request: unknown, response: unknown];
  pasteForce: [paste: { text: string; chatId: string }];
  /** For the field in front: the chat's composer, or the caption of files about to be sent. */
  pasteInto: [paste: { text: string; chatId: string; uploadMode: boolean }];
  layoutUpdated: [];
  contextMenuAction: [action: ContextMenuAction];
}

/** The page's one event bus. */
export const appEmitter = new NamedEventEmitter<AppEvents>();

const tooFrequentToLog = new Set<string>([
  ...Object.values(WsTrafficChannel),
  LogChannel.DEBUG,
  CommonChannel.CONTACTS_UPDATED,
  CommonChannel.CURRENT_USER,
  CommonChannel.PHONE_DISCOVERY,
]);

const logIpc = createDebugLogger("emitter:ipc");
appEmitter.addListener("ipc", ({ type, data }) => {
  if (!tooFrequentToLog.has(type)) logIpc("Type: %s. Payload: %o", type, data);
});
for (const name of ["request", "pasteForce", "layoutUpdated"] as const) {
  const log = createDebugLogger(`emitter:${name}`);
  appEmitter.addListener(name, (...args: unknown[]) => log("%o", args));
}
