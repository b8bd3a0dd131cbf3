/*
 * Helpers on top of `Signal`: waiting for the first of several signals, waiting for one as a
 * promise, and an event object that its handlers can mark as prevented.
 */
import type { Signal, SignalListener } from "./signal.ts";

export type SignalHandlerPair<T> = readonly [signal: Signal<T>, handler: (value: T) => void];

/** Runs the handler of whichever signal is dispatched first, once, and forgets the others. */
export function race<Values extends unknown[]>(...pairs: { [I in keyof Values]: SignalHandlerPair<Values[I]> }): void {
  const removals: (() => void)[] = [];
  for (const [signal, handler] of pairs as SignalHandlerPair<unknown>[]) {
    const listener: SignalListener<unknown> = value => {
      // Removal comes before the handler, so a handler that dispatches one of the raced signals
      // cannot start a second run.
      for (const remove of removals) remove();
      handler(value);
    };
    signal.addListener(listener);
    removals.push(() => signal.removeListener(listener));
  }
}

export interface ExtendedEvent<T> {
  readonly data: T;
  readonly defaultPrevented: boolean;
  preventDefault(): void;
}

export function createExtendedEvent<T>(data: T): ExtendedEvent<T> {
  let defaultPrevented = false;
  return {
    data,
    // A getter, so that a holder of the event sees a later `preventDefault`; a plain property
    // would stay false.
    get defaultPrevented() {
      return defaultPrevented;
    },
    preventDefault() {
      defaultPrevented = true;
    },
  };
}

/**
 * Stays pending until the next dispatch; earlier values are not replayed.
 */
export function waitForSignal<T>(signal: Signal<T>): Promise<T> {
  return new Promise(resolve => {
    signal.addListener(value => resolve(value), { once: true });
  });
}
