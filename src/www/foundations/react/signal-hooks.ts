/*
 * Ties React components to signals. A listener is added in an effect and removed by that effect's
 * cleanup, and a value can be held as state that is read again on a dispatch. The variants that
 * take deps wrap an inline function in useCallback and pass it to the base hook, which subscribes
 * anew when the function's identity changes.
 */
import { type DependencyList, useCallback, useEffect, useState } from "react";
import type { Signal, SignalListener, SignalListenerOptions } from "#shared/signal/signal.ts";
import { useShallowStable } from "./use-shallow-stable.ts";

/** Listens while the component is shown. */
export function useSignal<T>(
  signal: Signal<T>,
  listener: SignalListener<T> | undefined,
  options?: SignalListenerOptions,
): void {
  // An options literal is a new object on each render; without this the effect would remove and
  // add the listener every time.
  const stableOptions = useShallowStable(options);
  useEffect(() => {
    if (!listener) return;
    signal.addListener(listener, stableOptions);
    return () => void signal.removeListener(listener);
  }, [signal, listener, stableOptions]);
}

export function useSignalCallback<T>(signal: Signal<T>, listener: SignalListener<T>, deps: DependencyList): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them
  useSignal(signal, useCallback(listener, deps));
}

/** A value that is read again whenever the signal is dispatched. */
export function useSignalState<T, Value>(
  signal: Signal<T>,
  getValue: () => Value,
  isEqual?: (previous: Value, next: Value) => boolean,
): Value {
  const [value, setValue] = useState(getValue);
  useEffect(() => {
    const update = () =>
      setValue(previous => {
        const next = getValue();
        // Handing back the previous value lets React skip the render.
        return isEqual?.(previous, next) ? previous : next;
      });
    signal.addListener(update);
    // The value may have changed between the first render and this effect, when no listener was
    // there yet.
    update();
    return () => void signal.removeListener(update);
  }, [signal, getValue, isEqual]);
  return value;
}

export function useSignalValue<T, Value>(
  signal: Signal<T>,
  getValue: () => Value,
  deps: DependencyList,
  isEqual?: (previous: Value, next: Value) => boolean,
): Value {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them
  return useSignalState(signal, useCallback(getValue, deps), isEqual);
}
