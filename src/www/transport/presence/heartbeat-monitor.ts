import { documentHasFocus, isDocumentVisible } from "#www/foundations/dom/document-state.ts";

export interface PulseOptions {
  /** Sends a pulse although the window has no focus. */
  forceSendPulse?: boolean;
  /** The answer of the pulse counts as the reaction. */
  forceTouch?: boolean;
}

export interface HeartbeatAdapter {
  onPulse(pulse: { forceTouch: boolean; touch: () => void }): void;
  onTimeout(): void;
}

export interface HeartbeatMonitorOptions {
  /** All in milliseconds. */
  pulseTimeout: number;
  /** First wait for a reaction; 0 never waits. */
  defaultInactiveTimeout: number;
  maxInactiveTimeout: number;
  adapterFactory: () => HeartbeatAdapter;
}

type Timer = ReturnType<typeof setTimeout>;

/** Tells the backend at a fixed pace that somebody is there, and notices when nothing comes back. */
export class HeartbeatMonitor {
  readonly #options: HeartbeatMonitorOptions;
  readonly #adapter: HeartbeatAdapter;
  #inactiveTimeout: number;
  #heartbeatTimer: Timer | undefined;
  #inactiveTimer: Timer | undefined;
  #listeners: AbortController | undefined;
  #lastPulse = 0;

  constructor(options: HeartbeatMonitorOptions) {
    this.#options = options;
    this.#adapter = options.adapterFactory();
    this.#inactiveTimeout = options.defaultInactiveTimeout;
  }

  get active(): boolean {
    return this.#listeners !== undefined;
  }

  start(options: PulseOptions = {}): void {
    this.stop();
    this.#listeners = new AbortController();
    const { signal } = this.#listeners;
    window.addEventListener("focus", this.#handleReturn, { signal });
    document.addEventListener("visibilitychange", () => isDocumentVisible() && this.#handleReturn(), { signal });
    this.pulse(options);
  }

  stop(): void {
    clearTimeout(this.#heartbeatTimer);
    this.#forgetInactivity();
    this.#listeners?.abort();
    this.#listeners = undefined;
  }

  /** The backend reacted. */
  readonly touch = (): void => {
    this.#inactiveTimeout = this.#options.defaultInactiveTimeout;
    this.#forgetInactivity();
  };

  pulse({ forceSendPulse = false, forceTouch = false }: PulseOptions = {}): void {
    clearTimeout(this.#heartbeatTimer);
    this.#heartbeatTimer = setTimeout(() => this.pulse(), this.#options.pulseTimeout);
    if (!forceSendPulse && !documentHasFocus()) {
      this.#forgetInactivity();
      return;
    }
    this.#lastPulse = Date.now();
    this.#adapter.onPulse({ forceTouch, touch: this.touch });
    if (this.active && this.#options.defaultInactiveTimeout > 0 && this.#inactiveTimer === undefined) {
      this.#inactiveTimer = setTimeout(this.#handleInactivity, this.#inactiveTimeout);
    }
  }

  readonly #handleReturn = (): void => {
    if (Date.now() - this.#lastPulse >= this.#options.pulseTimeout) this.pulse();
  };

  /** Without focus the timer stays noted, so that no new wait starts before the user is back. */
  readonly #handleInactivity = (): void => {
    if (!documentHasFocus()) return;
    this.#inactiveTimeout = Math.min(this.#inactiveTimeout * 2, this.#options.maxInactiveTimeout);
    this.#forgetInactivity();
    this.#adapter.onTimeout();
  };

  #forgetInactivity(): void {
    clearTimeout(this.#inactiveTimer);
    this.#inactiveTimer = undefined;
  }
}
