import { useEffect, useMemo } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { type FrameThrottled, frameThrottle } from "./frame-throttle.ts";

/** A throttled function that never changes, calls the latest handler and dies with its component. */
export function useFrameThrottle<Args extends unknown[]>(run: (...args: Args) => void): FrameThrottled<Args> {
  const latest = useEventCallback(run);
  const throttled = useMemo(() => frameThrottle<Args>((...args) => void latest(...args)), [latest]);
  useEffect(() => throttled.cancel, [throttled]);
  return throttled;
}
