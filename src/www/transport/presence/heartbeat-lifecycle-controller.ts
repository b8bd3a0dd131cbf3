/*
 * Switches a heartbeat monitor on and off by two conditions, which are checked anew at every
 * resume and every reported change of state.
 */
import type { HeartbeatMonitor } from "./heartbeat-monitor.ts";

export interface HeartbeatLifecycleOptions {
  monitor: Pick<HeartbeatMonitor, "start" | "stop" | "touch">;
  getIsSynchronized: () => boolean;
}

/** The monitor runs while the client is synchronised and nobody asks for silence. */
export class HeartbeatLifecycleController {
  readonly #options: HeartbeatLifecycleOptions;
  /**
   * A repeated reason counts once and one resume lifts it, but different reasons must each be
   * resumed.
   */
  readonly #suspendReasons = new Set<string>();

  constructor(options: HeartbeatLifecycleOptions) {
    this.#options = options;
  }

  suspend(reason: string): void {
    this.#suspendReasons.add(reason);
    this.#options.monitor.stop();
  }

  resume(reason: string): void {
    this.#suspendReasons.delete(reason);
    this.handleAppStateChanged();
  }

  readonly handleAppStateChanged = (): void => {
    const { monitor, getIsSynchronized } = this.#options;
    // A running monitor is restarted too, and sends a pulse at once even without focus.
    if (getIsSynchronized() && this.#suspendReasons.size === 0) monitor.start({ forceSendPulse: true });
    else monitor.stop();
  };

  readonly touch = (): void => this.#options.monitor.touch();
}
