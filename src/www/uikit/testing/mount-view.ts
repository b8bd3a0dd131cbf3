import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import "#www/uikit/styles/uikit.css";

/** Renders into a box of its own until it is unmounted. */
export function mountView(view: ReactNode, style = "") {
  const host = document.createElement("div");
  host.style.cssText = style;
  document.body.append(host);
  const root = createRoot(host);
  const render = (next: ReactNode) => flushSync(() => root.render(next));
  const unmount = () => {
    root.unmount();
    host.remove();
  };
  render(view);
  return { host, render, unmount };
}

export const nextFrame = () => new Promise<number>(resolve => requestAnimationFrame(resolve));

/** Waits until what was put off to the next frames has run. */
export async function settle(frames = 3) {
  for (let frame = 0; frame < frames; frame++) await nextFrame();
}
