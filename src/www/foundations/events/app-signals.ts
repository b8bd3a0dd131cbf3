import { Signal } from "#shared/signal/signal.ts";

export const appSignals = {
  /** A heartbeat of the server concerns the signed-in user. */
  currentUserHeartbeatSignal: new Signal<unknown>(),
  errorScreenReloadSignal: new Signal<unknown>(),
  /** The way to the threads was pressed, maybe while they are shown. */
  threadsEntrySignal: new Signal<void>(),
};
