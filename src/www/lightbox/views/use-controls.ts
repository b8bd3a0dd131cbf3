/*
 * Keeps a shown flag and one hide timer; both setters cancel the pending timer first, so an
 * earlier countdown cannot hide controls that a later call has just shown.
 */
import { useCallback, useEffect, useRef, useState } from "react";

const visibleMs = 3000;

/** Controls that leave when the pointer rests. */
export function useControls() {
  const [areShown, setShown] = useState(true);
  const timer = useRef(0);
  useEffect(() => () => clearTimeout(timer.current), []);
  const setControls = useCallback((shown: boolean) => {
    clearTimeout(timer.current);
    setShown(shown);
  }, []);
  const showForAWhile = useCallback(() => {
    setControls(true);
    timer.current = window.setTimeout(() => setShown(false), visibleMs);
  }, [setControls]);
  return { areShown, setControls, showForAWhile };
}
