import { useCallback, useSyncExternalStore } from "react";

/** Whether the page matches a media query, now and whenever that changes. */
export function useMediaQuery(query: string): boolean {
  const subscribe = useCallback(
    (update: () => void) => {
      const list = matchMedia(query);
      list.addEventListener("change", update);
      return () => list.removeEventListener("change", update);
    },
    [query],
  );
  return useSyncExternalStore(subscribe, () => matchMedia(query).matches);
}

export const usePrefersReducedMotion = (): boolean => useMediaQuery("(prefers-reduced-motion: reduce)");
