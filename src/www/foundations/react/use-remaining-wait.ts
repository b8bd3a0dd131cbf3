/*
 * Gives the part of a wait that is left, from the clock, and renders again at each step until it
 * reaches 0.
 */
import { useEffect, useState } from "react";

export interface Wait {
  waitForMs: number;
  startTimestamp: number;
}

/**
 * Kept between 0 and waitForMs: of 1000 ms, 300 ms after the start leave 700, and a start 200 ms
 * ahead still gives 1000.
 */
export const getRemainingWait = (startTimestamp: number, waitForMs: number): number =>
  Math.min(Math.max(waitForMs - (Date.now() - startTimestamp), 0), waitForMs);

/** Counts a wait down while it is shown. */
export function useRemainingWait({ waitForMs, startTimestamp }: Wait, step = 200): number {
  // The count only forces a render; late ticks add no drift.
  const [, setTick] = useState(0);
  const remaining = getRemainingWait(startTimestamp, waitForMs);
  const isOver = remaining === 0;
  useEffect(() => {
    if (isOver) return;
    const timer = setInterval(() => setTick(tick => tick + 1), step);
    return () => clearInterval(timer);
  }, [isOver, step]);
  return remaining;
}
