export interface FrameThrottled<Args extends unknown[]> {
  (...args: Args): void;
  cancel(): void;
}

/** Runs at most once per animation frame, with the arguments of the latest call. */
export function frameThrottle<Args extends unknown[]>(run: (...args: Args) => void): FrameThrottled<Args> {
  let frame = 0;
  let latest: Args;
  const request = (...args: Args) => {
    latest = args;
    frame ||= requestAnimationFrame(() => {
      frame = 0;
      run(...latest);
    });
  };
  const cancel = () => {
    cancelAnimationFrame(frame);
    frame = 0;
  };
  return Object.assign(request, { cancel });
}
