/*
 * Measures from the arrival of the large answer to the painted chat list after a reload. A script
 * that runs before the page's own code marks the arrival, and the measurement then watches the
 * list grow. The yardstick is a fixed time.
 */
import { build } from "../scripts/launch.mjs";
import { prepareClient } from "./prepared-client.ts";

export const name = "5,000 chats from the answer of the messenger to the painted list, against the second it may take";
export const unit = "ms";
export const turns = 5;

build();
const { page } = await prepareClient(["--memory", "--large"]);

/** Notes when the large answer comes, before the page hears of it. */
await page.addInitScript(() => {
  const handler = Object.getOwnPropertyDescriptor(WebSocket.prototype, "onmessage") as PropertyDescriptor;
  Object.defineProperty(WebSocket.prototype, "onmessage", {
    ...handler,
    // Wraps whatever the page assigns, so the mark is set before its own listener runs.
    set(listener: ((event: MessageEvent) => void) | null) {
      const heard = (event: MessageEvent) => {
        // Text messages have no byteLength, so the comparison is false for them.
        if (event.data.byteLength > 1e6) performance.mark("answer");
        listener?.(event);
      };
      // A null listener is passed on as null, so clearing the handler still works.
      handler.set?.call(this, listener && heard);
    },
  });
});

export async function ours(): Promise<number> {
  // Returns as soon as the navigation commits, so the watching starts while the page still loads.
  await page.reload({ waitUntil: "commit" });
  return page.evaluate(async () => {
    const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve));
    // For 5,000 rows this height means more than 40 pixels each.
    const isComplete = () =>
      [...document.querySelectorAll("[data-scroller]")].some(list => list.scrollHeight > 200_000);
    while (!isComplete()) await nextFrame();
    // The frame after the next begins when this one has been painted.
    await nextFrame();
    // Without a mark the result is NaN and not a plausible number.
    return performance.now() - (performance.getEntriesByName("answer")[0]?.startTime ?? Number.NaN);
  });
}

export const yardstick = () => 1000;
