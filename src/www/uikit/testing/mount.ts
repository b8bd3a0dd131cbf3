import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { onTestFinished } from "vitest";
import "#www/uikit/styles/uikit.css";

/** Renders into a box of its own until the test ends. */
export function mount(view: ReactNode, style = "") {
  const host = document.createElement("div");
  host.style.cssText = style;
  document.body.append(host);
  const root = createRoot(host);
  const render = (next: ReactNode) => flushSync(() => root.render(next));
  onTestFinished(() => {
    root.unmount();
    host.remove();
  });
  render(view);
  return { host, render };
}

const nextFrame = () => new Promise<number>(resolve => requestAnimationFrame(resolve));

/** Waits until what was put off to the next frames has run. */
export async function settle(frames = 3) {
  for (let frame = 0; frame < frames; frame++) await nextFrame();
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
