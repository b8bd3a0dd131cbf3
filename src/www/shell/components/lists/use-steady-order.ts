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
    const events = ["pointerup", "pointercancel"] as const;
    for (const event of events) window.addEventListener(event, release, { capture: true });
    return () => {
      for (const event of events) window.removeEventListener(event, release, { capture: true });
    };
  }, []);

  const onPointerDown = () => {
    isPressed.current = true;
  };
  return { steadyItems: shown.current, onPointerDown };
}
