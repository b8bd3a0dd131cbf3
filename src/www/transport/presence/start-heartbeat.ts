import { synchronisationState } from "#www/foundations/connection/synchronisation-state.ts";
import { appSignals } from "#www/foundations/events/app-signals.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { createHeartbeatAdapter } from "./create-heartbeat-adapter.ts";
import { HeartbeatLifecycleController } from "./heartbeat-lifecycle-controller.ts";
import { HeartbeatMonitor } from "./heartbeat-monitor.ts";

const monitor = new HeartbeatMonitor({
  pulseTimeout: 20000,
  // Below the time limit of a request: a pulse that fails counts as a reaction, and a longer wait would never end.
  defaultInactiveTimeout: 8000,
  maxInactiveTimeout: 60000,
  adapterFactory: () => createHeartbeatAdapter(messengerApi, transport),
});

/** Others may suspend the pulse while it would tell something wrong. */
export const heartbeatLifecycle = new HeartbeatLifecycleController({
  monitor,
  getIsSynchronized: () => synchronisationState.isSynchronized,
});

/** The pulse follows the synchronisation; an echo of the user's own pulse is the backend's reaction. */
export function startHeartbeat(): void {
  synchronisationState.onStateChanged.addListener(heartbeatLifecycle.handleAppStateChanged);
  appSignals.currentUserHeartbeatSignal.addListener(heartbeatLifecycle.touch);
}
