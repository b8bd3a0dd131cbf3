import { Signal } from "#shared/signal/signal.ts";

export const appSignals = {
  /** A heartbeat of the server concerns the signed-in user. */
  currentUserHeartbeatSignal: new Signal<unknown>(),
  errorScreenReloadSignal: new Signal<unknown>(),
};
