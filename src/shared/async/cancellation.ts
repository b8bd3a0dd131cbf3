/*
 * Lets callers stop waiting for promises. A token is a promise that fulfils with cancelSymbol;
 * raceWithToken() sets it against the work and turns that value into a rejection. makeCancelable()
 * gives one promise a source of its own, and takeLatest() builds on it to drop the previous call.
 * Cancelling ends the waiting only: the work itself runs on and its outcome is ignored.
 */
import { noop } from "#shared/values/values.ts";

/** What a cancelled operation settles with. It is a value, no error: nothing logs it. */
export const cancelSymbol: unique symbol = Symbol("cancel");

/** Fulfils with the cancel value when its source is cancelled; never rejects. */
export interface CancelToken extends Promise<typeof cancelSymbol> {
  /**
   * Changes at once on cancel(), while handlers attached to the promise run in a later microtask.
   */
  readonly canceled: boolean;
  readonly reason: unknown;
  assertNotCanceled(): void;
}

export interface CancelTokenSource {
  readonly canceled: boolean;
  readonly reason: unknown;
  readonly token: CancelToken;
  cancel(reason?: unknown): void;
}

export interface CancelablePromise<T> extends Promise<T> {
  cancel(reason?: unknown): void;
  readonly original: Promise<T>;
}

export const isCanceled = (value: unknown): value is typeof cancelSymbol => value === cancelSymbol;

export function throwIfCanceled(value: unknown): void {
  if (isCanceled(value)) throw value;
}

/** A rejection handler that lets cancellations pass in silence. */
export const ignoreCanceled =
  <T = undefined>(handler?: (error: unknown) => T) =>
  (error: unknown): T | undefined =>
    isCanceled(error) ? undefined : handler?.(error);

export function createCancelTokenSource(): CancelTokenSource {
  const state = { canceled: false, reason: undefined as unknown };
  let resolve: (value: typeof cancelSymbol) => void = noop;
  // The executor runs synchronously, so `resolve` is the real one before cancel() can be called.
  const promise = new Promise<typeof cancelSymbol>(fulfil => {
    resolve = fulfil;
  });
  const shared = {
    canceled: { get: () => state.canceled },
    reason: { get: () => state.reason },
  };
  // The getters sit on the promise itself and read the same state as the source's, so both sides
  // agree at any time.
  const token = Object.defineProperties(promise, {
    ...shared,
    assertNotCanceled: {
      value: () => {
        if (state.canceled) throw cancelSymbol;
      },
    },
  }) as CancelToken;
  const cancel = (reason?: unknown) => {
    state.canceled = true;
    state.reason = reason;
    resolve(cancelSymbol);
  };
  return Object.defineProperties({ token, cancel }, shared) as CancelTokenSource;
}

/** The first promise to settle wins, the token comes last: finished work beats a late cancel. */
export async function raceWithToken<T>(
  token: PromiseLike<unknown> | undefined,
  ...promises: (PromiseLike<T> | undefined)[]
): Promise<T> {
  // Promise.race() takes a plain undefined for a settled value, which would win at once, so absent
  // entries are removed.
  const runners = [...promises, token].filter(runner => runner !== undefined);
  const winner = await Promise.race(runners);
  throwIfCanceled(winner);
  return winner as T;
}

export function tokenFromSignal(signal: AbortSignal | PromiseLike<unknown>): CancelToken {
  const source = createCancelTokenSource();
  // A thenable cancels when it fulfils, with its value as the reason; its rejection is ignored. A
  // signal that has already aborted fires no further event, hence the separate check.
  if ("then" in signal) signal.then(source.cancel, noop);
  else if (signal.aborted) source.cancel(signal.reason);
  else signal.addEventListener("abort", () => source.cancel(signal.reason), { once: true });
  return source.token;
}

export interface CancelHooks {
  onBeforeCancel?: (reason: unknown) => void;
  onAfterCancel?: (reason: unknown) => void;
}

export function makeCancelable<T>(original: Promise<T>, hooks: CancelHooks = {}): CancelablePromise<T> {
  const source = createCancelTokenSource();
  let isSettled = false;
  // Callers get the promise that finally() returns, so isSettled is set before their own handlers
  // run.
  const promise = raceWithToken<T>(source.token, original).finally(() => {
    isSettled = true;
  });
  const cancel = (reason?: unknown) => {
    // After the work has settled, or after a first cancel, further calls do nothing and run no
    // hooks.
    if (isSettled || source.canceled) return;
    hooks.onBeforeCancel?.(reason);
    source.cancel(reason);
    hooks.onAfterCancel?.(reason);
  };
  return Object.assign(promise, { cancel, original });
}

export interface LatestOnly<Args extends unknown[], T> {
  (...args: Args): Promise<T>;
  cancel(): void;
}

/** Each call cancels the one before it. */
export function takeLatest<Args extends unknown[], T>(run: (...args: Args) => Promise<T>): LatestOnly<Args, T> {
  let current: CancelablePromise<T> | undefined;
  const runLatest = (...args: Args): Promise<T> => {
    current?.cancel();
    const own = makeCancelable(run(...args));
    current = own;
    return own.finally(() => {
      // A cancelled call ends after its successor has been stored. Without the comparison it would
      // clear the newer call, which cancel() could then no longer reach.
      if (current === own) current = undefined;
    });
  };
  return Object.assign(runLatest, { cancel: () => current?.cancel() });
}
