import { useEffect, useReducer, useRef } from "react";

/**
 * While the pointer is down the rows keep their places: a message that comes between press and release would move
 * another chat under the pointer, and the click would open none.
 */
export function useSteadyOrder<T>(items: readonly T[]) {
  const isPressed = useRef(false);
  const shown = useRef(items);
  const [, renderAgain] = useReducer((count: number) => count + 1, 0);
  if (!isPressed.current) shown.current = items;

  useEffect(() => {
    // The click comes right after the release.
    const release = () =>
      setTimeout(() => {
        if (!isPressed.current) return;
        isPressed.current = false;
        renderAgain();
      });
    const listening = new AbortController();
    const options = { capture: true, signal: listening.signal };
    for (const event of ["pointerup", "pointercancel"]) window.addEventListener(event, release, options);
    return () => listening.abort();
  }, []);

  const onPointerDown = () => {
    isPressed.current = true;
  };
  return { steadyItems: shown.current, onPointerDown };
}
