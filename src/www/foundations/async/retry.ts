/*
 * Runs an async callback again after failures that may pass, until it succeeds, fails for good or
 * is cancelled. Each call lives as a `PendingRetry` in `pendingRetries` from its start until it
 * settles. Its attempts are driven from two sides: by its own timer for pauses, and by the status
 * listener, which starts waiting calls when the connection opens and tells them when it closes.
 * Being in the set means being unsettled, which a late failure or cancel reason checks before it
 * acts.
 */
import {
  type CancelToken,
  cancelSymbol,
  createCancelTokenSource,
  ignoreCanceled,
  isCanceled,
} from "#shared/async/cancellation.ts";
import { RateLimitError } from "#shared/errors/transport-error.ts";
import { jitter } from "#shared/random/jitter.ts";
import { connectionState, TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";

export interface RetryOptions {
  /** Attempts in all. */
  retryCount?: number | undefined;
  /** The pause grows by this with each attempt. */
  timeout?: number | undefined;
  cancelInOffline?: boolean | undefined;
  rejectInOffline?: boolean | undefined;
  cancelToken?: PromiseLike<unknown> | undefined;
  /** To wait before the first attempt. */
  delay?: number | undefined;
}

export interface RetryState {
  /** 1 on the first attempt. */
  readonly retryNumber: number;
}

const debug = createDebugLogger("retry");
const pauseCap = jitter(12000, 2000);

/** Errors that know whether another try makes sense say so themselves. */
function isRetryable(error: unknown): boolean {
  // Comes first, so that a cancelled attempt is final whatever else the error carries.
  if (isCanceled(error)) return false;
  if (RateLimitError.is(error) || connectionState.isConnectionError(error)) return true;
  const { shouldRetry } = (error ?? {}) as { shouldRetry?: unknown };
  return typeof shouldRetry === "function" && Boolean(shouldRetry.call(error));
}

interface ConnectionBound {
  attempt(): void;
  handleOffline(): void;
}

class PendingRetry<T> implements RetryState, ConnectionBound {
  retryNumber = 0;
  readonly #callback: (state: RetryState) => Promise<T>;
  readonly #resolve: (value: T) => void;
  readonly #reject: (error: unknown) => void;
  readonly #options: RetryOptions;
  readonly #retryCount: number;
  readonly #nextPause: () => number;
  /**
   * Set until the first wait has run out; cleared there, or `attempt` would wait for it again
   * without end.
   */
  #delay: number | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    callback: (state: RetryState) => Promise<T>,
    options: RetryOptions,
    resolve: (value: T) => void,
    reject: (error: unknown) => void,
  ) {
    const { retryCount = 3, timeout = 2000, delay } = options;
    this.#callback = callback;
    this.#options = options;
    this.#resolve = resolve;
    this.#reject = reject;
    // A count of 0 still gives one attempt, because the limit is checked after a failure.
    this.#retryCount = retryCount;
    this.#nextPause = jitter(timeout, 0.3 * timeout);
    this.#delay = delay;
  }

  /**
   * Serves the start, the timer and a new connection alike. The old timer goes first, so that a
   * connection opening during a pause does not leave a second attempt planned.
   */
  attempt(): void {
    clearTimeout(this.#timer);
    if (!connectionState.isReady) this.handleOffline();
    else if (this.#delay) this.#wait(this.#delay);
    else this.#run();
  }

  /** Without a word on it, the retry waits for the next connection, and a delay then counts anew. */
  handleOffline(): void {
    clearTimeout(this.#timer);
    if (this.#options.rejectInOffline) this.fail(connectionState.createConnectionError());
    else if (this.#options.cancelInOffline) this.fail(cancelSymbol);
  }

  /**
   * A callback that is still running is not stopped; its later result meets a promise that has
   * settled.
   */
  fail(error: unknown): void {
    this.#end();
    this.#reject(error);
  }

  #wait(ms: number): void {
    this.#timer = setTimeout(() => {
      this.#delay = undefined;
      this.attempt();
    }, ms);
  }

  async #run(): Promise<void> {
    this.retryNumber += 1;
    try {
      const result = await this.#callback(this);
      this.#end();
      this.#resolve(result);
    } catch (error) {
      // After a cancel or an offline rejection the call has left the set, and a late failure must
      // not plan another attempt.
      if (pendingRetries.has(this)) this.#handleFailure(error);
    }
  }

  #handleFailure(error: unknown): void {
    if (this.retryNumber >= this.#retryCount || !isRetryable(error)) {
      debug("Retry number %d from %d failed: %o", this.retryNumber, this.#retryCount, error);
      this.fail(error);
    } else if (connectionState.isReady && !connectionState.isConnectionError(error)) {
      // The pause grows with the attempts: if `#nextPause` gives 2000 each time, it is 2000 ms
      // after the first failure and 4000 after the second, unless `pauseCap` gives less.
      const pause = Math.min(this.#nextPause() * this.retryNumber, pauseCap());
      debug("Plan retry after %ds", pause);
      clearTimeout(this.#timer);
      this.#wait(pause);
    } else {
      this.handleOffline();
    }
  }

  #end(): void {
    clearTimeout(this.#timer);
    pendingRetries.delete(this);
  }
}

const pendingRetries = new Set<ConnectionBound>();

connectionState.onStatusChanged.addListener(status => {
  // Goes through a copy, since both calls can take entries out of the set.
  for (const pending of [...pendingRetries]) {
    if (status === TransportStatus.OPEN) pending.attempt();
    else if (status === TransportStatus.CLOSED) pending.handleOffline();
  }
});

function runWithRetries<T>(callback: (state: RetryState) => Promise<T>, options: RetryOptions = {}): Promise<T> {
  return new Promise<T>((resolve, reject) => {
    const pending = new PendingRetry(callback, options, resolve, reject);
    // Must precede `attempt`, which can fail at once when offline: added later, the ended call
    // would stay in the set.
    pendingRetries.add(pending);
    options.cancelToken?.then(reason => {
      if (pendingRetries.has(pending)) pending.fail(reason);
    });
    pending.attempt();
  });
}

/** Repeats a request to the backend while another try makes sense; waits while there is no connection. */
export const retry = Object.assign(runWithRetries, { isCanceled, skipCanceled: ignoreCanceled });

export interface RetryUntilTimeoutOptions extends Omit<RetryOptions, "retryCount"> {
  retryTime?: number;
}

/** Tries without a limit until the time is up; then it ends as cancelled. */
export async function retryUntilTimeout<T>(
  callback: (state: RetryState) => Promise<T>,
  { retryTime = 60000, cancelToken, ...options }: RetryUntilTimeoutOptions = {},
): Promise<T> {
  const source = createCancelTokenSource();
  const timer = setTimeout(source.cancel, retryTime);
  // The caller's token and the time limit share one token; whichever settles first decides.
  const token: PromiseLike<unknown> | CancelToken = cancelToken
    ? Promise.race([source.token, cancelToken])
    : source.token;
  try {
    return await retry(callback, { ...options, retryCount: Number.POSITIVE_INFINITY, cancelToken: token });
  } finally {
    clearTimeout(timer);
  }
}
