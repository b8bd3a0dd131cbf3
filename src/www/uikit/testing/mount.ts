import type { ReactNode } from "react";
import { onTestFinished } from "vitest";
import { mountView, nextFrame } from "./mount-view.ts";

export { settle } from "./mount-view.ts";

/** Renders into a box of its own until the test ends. */
export function mount(view: ReactNode, style = "") {
  const { host, render, unmount } = mountView(view, style);
  onTestFinished(unmount);
  return { host, render };
}

/** Frames that came later than half a frame after their time while `step` ran in each. */
export async function countLateFrames(frames: number, step: (frame: number) => void): Promise<number> {
  let late = 0;
  let last = await nextFrame();
  for (let frame = 0; frame < frames; frame++) {
    step(frame);
    const now = await nextFrame();
    if (now - last > 25) late += 1;
    last = now;
  }
  return late;
}
