import { useCallback, useLayoutEffect, useRef } from "react";

/** A function that never changes and calls the handler of the latest render. */
export function useEventCallback<Args extends unknown[], Result>(
  handler: ((...args: Args) => Result) | undefined,
): (...args: Args) => Result | undefined {
  const latest = useRef(handler);
  useLayoutEffect(() => {
    latest.current = handler;
  });
  return useCallback((...args: Args) => latest.current?.(...args), []);
}
