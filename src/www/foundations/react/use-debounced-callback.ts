import { useEffect, useMemo } from "react";
import { type Debounced, debounce } from "#shared/async/debounce.ts";

/** What still waits when the component goes is dropped. */
export function useDebouncedCallback<Args extends unknown[]>(
  callback: (...args: Args) => void,
  wait: number,
): Debounced<Args> {
  const debounced = useMemo(() => debounce(callback, wait), [callback, wait]);
  useEffect(() => debounced.cancel, [debounced]);
  return debounced;
}
