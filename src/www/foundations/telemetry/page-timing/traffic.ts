/*
 * Adds up requests and their transferred bytes by host and file ending, and sends the sums at
 * intervals and on `pagehide`. The observers fill one shared map and `send` empties it, so each
 * line tells only what came since the last.
 */
import { observeEntries } from "./observe-entries.ts";
import type { PageCounter } from "./page-counter.ts";
import { normalize } from "./timing-fields.ts";

const defaultInterval = 15000;
const defaultMaxLines = 250;
const monitoringPath = "/rokkel";

/** "host-woff": what a request counts under. */
export function getTrafficKey(url: string): string | undefined {
  const { hostname, pathname } = new URL(url);
  // The monitoring's own requests are left out, or each report would give the next one something
  // to tell.
  if (pathname.startsWith(monitoringPath)) return undefined;
  return `${hostname}-${/\.([^./]{0,4})$/.exec(pathname)?.[1] ?? ""}`;
}

/** How much the page has loaded, by host and kind. */
export function countTraffic(counter: PageCounter): void {
  const { periodicStatsIntervalMs, maxTrafficCounters } = counter.settings;
  const sums = new Map<string, { count: number; size: number }>();
  // A limit of 0 counts as not set and gives the default.
  let linesLeft = maxTrafficCounters || defaultMaxLines;
  const count = (entries: PerformanceResourceTiming[]) => {
    for (const { name, transferSize } of entries) {
      const key = transferSize === undefined ? undefined : getTrafficKey(name);
      if (key === undefined) continue;
      const sum = sums.get(key) ?? { count: 0, size: 0 };
      sums.set(key, { count: sum.count + 1, size: sum.size + transferSize });
    }
  };
  observeEntries("navigation", count);
  observeEntries("resource", count);

  const send = () => {
    // An idle interval sends nothing and uses up none of the allowed lines.
    if (sums.size === 0 || linesLeft === 0) return;
    linesLeft -= 1;
    // Two fonts of 1000 and 2000 bytes from one host give `a.test-woff!2!3000;`.
    const data = Array.from(sums, ([key, { count, size }]) => `${encodeURIComponent(key)}!${count}!${size};`).join("");
    counter.sendCounter("690.2096.361", [...counter.getCommonVars(), `d=${data}`, `t=${normalize(counter.getTime())}`]);
    sums.clear();
    if (linesLeft === 0) clearInterval(timer);
  };
  // `null` turns the timer off and leaves only the report on `pagehide`; 0 or no value means the
  // default interval.
  const timer =
    periodicStatsIntervalMs === null ? undefined : setInterval(send, periodicStatsIntervalMs || defaultInterval);
  window.addEventListener("pagehide", send);
}
