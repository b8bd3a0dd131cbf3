/*
 * Starts the page's measures in the order in which loading makes them available. Navigation
 * entries are observed at once, the counter is made ready after the DOM is parsed, and traffic,
 * input, shifts and largest paint follow the load event.
 */
import { InteractiveTiming } from "./interactive-timing.ts";
import { observeNavigationEntry, sendNavigationTiming } from "./load-timing.ts";
import type { PageCounter } from "./page-counter.ts";
import { measureFirstInput, measureLargestPaint, measureLayoutShift, measurePaint } from "./paint-timing.ts";
import { countTraffic } from "./traffic.ts";

/**
 * Once parsing is over the event won't come again, so a late caller is called at once.
 */
function onReady(callback: () => void): void {
  if (document.readyState === "loading") document.addEventListener("DOMContentLoaded", callback, { once: true });
  else callback();
}

function onLoaded(callback: () => void): void {
  if (document.readyState === "complete") callback();
  else window.addEventListener("load", callback, { once: true });
}

/** Takes the page's own measures, each once it can be known. */
export function startPageTiming(counter: PageCounter): void {
  const interactive = new InteractiveTiming(counter);
  observeNavigationEntry(counter);
  const start = () => {
    // Marks made earlier are held until this call, so it goes before the measures.
    counter.setReady();
    sendNavigationTiming(counter);
    measurePaint(counter);
    interactive.sendTTI();
    onLoaded(() => {
      counter.sendTimeMark("1724");
      // The setting drops only the measures below; the load mark above is sent either way.
      if (counter.settings.disableOnLoadTasks) return;
      countTraffic(counter);
      measureFirstInput(counter);
      measureLayoutShift(counter);
      measureLargestPaint(counter);
    });
  };
  // After the page's own handlers of the same moment: measuring must not delay them.
  onReady(() => setTimeout(start, 0));
}
