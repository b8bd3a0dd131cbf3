import type { ReactNode } from "react";
import { onTestFinished } from "vitest";
import { mountView } from "./mount-view.ts";

export { settle } from "./mount-view.ts";

/** Renders into a box of its own until the test ends. */
export function mount(view: ReactNode, style = "") {
  const { host, render, unmount } = mountView(view, style);
  onTestFinished(unmount);
  return { host, render };
}
