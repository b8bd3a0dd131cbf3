/**
 * Calls back on the next animation frame, or after a zero timeout where there are none, and
 * cancels by the same kind of handle.
 */
type FrameHandle = number | ReturnType<typeof setTimeout>;

const hasFrames = typeof globalThis.requestAnimationFrame === "function";

export const requestFrame = (callback: (time: number) => void): FrameHandle =>
  hasFrames ? requestAnimationFrame(callback) : setTimeout(() => callback(Date.now()), 0);

export function cancelFrame(handle: FrameHandle | undefined): void {
  if (handle === undefined) return;
  if (hasFrames) cancelAnimationFrame(handle as number);
  else clearTimeout(handle);
}
