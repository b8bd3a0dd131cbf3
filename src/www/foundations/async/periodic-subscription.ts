/*
 * Runs a chain of ticks, each of which tells the listeners of onSubscribe to renew and, with auto,
 * plans the next. A tick that finds the connection down, or the page hidden under onVisibleOnly,
 * does nothing and plans nothing, so the chain rests until a change of status or visibility starts
 * it again. cancel stops the chain and resume continues it, measuring from the time of the last
 * tick.
 */
import { jitter } from "#shared/random/jitter.ts";
import { Signal } from "#shared/signal/signal.ts";
import { connectionState, TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { isDocumentVisible } from "#www/foundations/dom/document-state.ts";

export interface PeriodicSubscriptionOptions {
  timeout: number;
  /** Plan the next tick after each tick. */
  auto?: boolean;
  jitterDispersion?: number;
  onVisibleOnly?: boolean;
}

type TickReason = "onSubscribe" | "onReconnect" | "onVisibile";

/**
 * Carries the reason as a key set to true, or no reason when the timer fired. With auto off, a
 * listener calls plan itself to keep the chain going.
 */
export type SubscriptionTick = { [Reason in TickReason]?: true } & { plan: (delay?: number) => void };

/** Renews something on the server: silent while there is no connection and, when asked, while nobody looks. */
export class PeriodicSubscription {
  readonly onSubscribe = new Signal<SubscriptionTick>();
  readonly onCancel = new Signal();
  subscribed = false;
  canceled = false;
  readonly #timeout: number;
  readonly #isAuto: boolean;
  readonly #onVisibleOnly: boolean;
  readonly #jitter: (delay: number) => number;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #lastSubscriptionTime = 0;

  constructor({ timeout, auto = true, jitterDispersion = 0, onVisibleOnly = false }: PeriodicSubscriptionOptions) {
    this.#timeout = timeout;
    this.#isAuto = auto;
    this.#onVisibleOnly = onVisibleOnly;
    this.#jitter = jitter(timeout, jitterDispersion);
  }

  subscribe(delay?: number): void {
    if (this.subscribed) return;
    this.canceled = false;
    this.subscribed = true;
    // Without a delay the first tick comes at once; if there is no connection yet, the status
    // listener brings it later.
    if (delay === undefined) this.tick("onSubscribe");
    else this.plan(delay);
    connectionState.onStatusChanged.addListener(this.#handleStatus);
    if (this.#onVisibleOnly) document.addEventListener("visibilitychange", this.#handleVisibility);
  }

  /** After a cancel: goes on with what is left of the interval. */
  resume(delay?: number): void {
    if (!this.canceled) return;
    const elapsed = Date.now() - this.#lastSubscriptionTime;
    // With a timeout of 60000 and 20000 gone since the last tick, 40000 are left; with more gone
    // than the timeout it is 0.
    this.subscribe(delay ?? Math.max(0, this.#timeout - elapsed));
  }

  cancel(): void {
    this.subscribed = false;
    this.canceled = true;
    clearTimeout(this.#timer);
    connectionState.onStatusChanged.removeListener(this.#handleStatus);
    globalThis.document?.removeEventListener("visibilitychange", this.#handleVisibility);
    this.onCancel.dispatch();
  }

  /** Makes room for another subscriber. */
  reset(): void {
    this.subscribed = false;
    clearTimeout(this.#timer);
    this.onSubscribe.removeAllListener();
  }

  /**
   * One timer at most: a new plan replaces the one before.
   */
  readonly plan = (delay = this.#timeout): void => {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.tick(), this.#jitter(delay));
  };

  readonly tick = (reason?: TickReason): void => {
    if (!this.subscribed || !connectionState.isReady || (this.#onVisibleOnly && !isDocumentVisible())) return;
    // Set just for ticks that really go out, so resume does not count the skipped ones.
    this.#lastSubscriptionTime = Date.now();
    this.onSubscribe.dispatch({ ...(reason && { [reason]: true }), plan: this.plan });
    if (this.#isAuto) this.plan();
  };

  readonly #handleStatus = (status: TransportStatus): void => {
    if (status === TransportStatus.OPEN) this.tick("onReconnect");
    else if (status === TransportStatus.CLOSED) clearTimeout(this.#timer);
  };

  readonly #handleVisibility = (): void => {
    if (isDocumentVisible()) this.tick("onVisibile");
    else clearTimeout(this.#timer);
  };
}
