/*
 * Guards the gap between the first drawing of a lazy component and its effect, when a load that
 * finishes could go unnoticed.
 */
import { useLayoutEffect } from "react";
import { createRoot } from "react-dom/client";
import { expect, onTestFinished, test } from "vitest";
import { lazyComponent } from "./lazy-component.tsx";

const Screen = () => "the screen";

function Drawn({ onDrawn }: { onDrawn: () => void }) {
  // Layout effects run as part of the commit, so the load is resolved when the empty place has
  // already been drawn.
  useLayoutEffect(onDrawn, [onDrawn]);
  return null;
}

test("a screen that arrives right after its place was drawn is shown there", async () => {
  const { promise, resolve } = Promise.withResolvers<typeof Screen>();
  const Late = lazyComponent(() => promise);
  // Starts the load before the first render, so it is already under way when the component mounts.
  void Late.preload();
  const host = document.createElement("div");
  const root = createRoot(host);
  onTestFinished(() => root.unmount());
  root.render(
    <>
      <Late />
      <Drawn onDrawn={() => resolve(Screen)} />
    </>,
  );
  await expect.poll(() => host.textContent).toBe("the screen");
});
