import { OneShotTimer } from "#shared/async/one-shot-timer.ts";
import { Signal } from "#shared/signal/signal.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import { ConnectionFailReason } from "./connection-fail-reason.ts";
import { getReconnectDelay } from "./reconnect-delay.ts";
import type { TransportProxy } from "./transport-proxy.ts";

/** A connection that lived shorter is called unstable. */
const stableTime = 60000;

export interface ReconnectCountdown {
  /** Milliseconds. */
  timeout: number;
  startedAt: number;
}

/** Opens a lost connection again: at once the first time, then after longer and longer waits. */
export class AutoReconnect {
  readonly onCountdownChanged = new Signal<ReconnectCountdown | undefined>();
  /** The wait for the next try, for whoever shows it. */
  countdown: ReconnectCountdown | undefined;
  readonly #transport: TransportProxy;
  #getFailedSyncCount = () => 0;
  #attempts = 0;
  /** Closes in a row of connections that did not last. */
  #unstableCloses = 0;
  #lastStatus: TransportStatus = TransportStatus.CLOSED;
  #timer: OneShotTimer | undefined;

  constructor(transport: TransportProxy) {
    this.#transport = transport;
  }

  /** `getFailedSyncCount` tells how often the synchronisation failed since it last worked. */
  start(getFailedSyncCount: () => number): void {
    this.#getFailedSyncCount = getFailedSyncCount;
    this.#lastStatus = this.#transport.status;
    this.#transport.onStatusChanged.addListener(this.#handleStatus);
  }

  stop(): void {
    this.#transport.onStatusChanged.removeListener(this.#handleStatus);
    this.#plan(0);
  }

  readonly #handleStatus = (status: TransportStatus): void => {
    if (status === this.#lastStatus) return;
    this.#lastStatus = status;
    if (status === TransportStatus.OPEN) this.#plan(0);
    else if (status === TransportStatus.CLOSED) this.#handleClosed();
  };

  #handleClosed(): void {
    const { lastCloseCode: code, lastCloseReason: reason, lastConnectedTimestamp } = this.#transport;
    // Without a network the transport waits for it, after a stop the user decides.
    if (code === CloseCode.OFFLINE || code === CloseCode.STOP) {
      this.#plan(0);
      return;
    }
    const aliveTime = Date.now() - lastConnectedTimestamp;
    const isUnstable = aliveTime <= stableTime;
    if (code === CloseCode.CONNECTION_DIED && reason === ConnectionFailReason.SYNCHRONIZATION_WAS_FAILED) {
      this.#plan(this.#getFailedSyncCount());
    } else if (isUnstable) {
      this.#unstableCloses += 1;
      this.#logUnstable(aliveTime);
      this.#plan(this.#unstableCloses, true);
    } else {
      if (lastConnectedTimestamp > 0) this.#unstableCloses = 0;
      this.#plan(this.#attempts + 1);
    }
    // Everybody is to hear of the close before the next connection begins.
    if (this.#attempts === 1) queueMicrotask(() => void this.#transport.open());
  }

  #plan(attempts: number, unstable = false): void {
    this.#attempts = attempts;
    this.#timer?.cancel();
    const timeout = getReconnectDelay(attempts, unstable);
    this.countdown = attempts === 0 ? undefined : { timeout, startedAt: Date.now() };
    this.#timer = this.countdown && new OneShotTimer(() => void this.#transport.open({ isRetry: true }), timeout);
    this.onCountdownChanged.dispatch(this.countdown);
  }

  #logUnstable(connectionAliveTime: number): void {
    const { status, lastCloseCode, lastCloseReason } = this.#transport;
    logAppError(new Error("Pellun unstable connection"), {
      source: "backend",
      level: "warn",
      sourceMethod: "ConnectionContainer",
      additional: { connectionAliveTime, status, lastCloseCode, lastCloseReason },
    });
  }
}
