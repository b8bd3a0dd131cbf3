/*
 * Sends two accounts of how the page was loaded, both through the PageCounter. The first is
 * computed from the older performance.timing object and waits by polling until the document's
 * content has loaded. The second comes from the navigation entry, which an observer delivers when
 * it is there. The two do not depend on each other.
 */
import { observeEntries } from "./observe-entries.ts";
import type { PageCounter } from "./page-counter.ts";
import { getVisibilityFields } from "./page-visibility.ts";
import { getConnectionFields, getTimingFields, normalize } from "./timing-fields.ts";

const retryDelay = 50;

/** How the page was loaded: name look-up, connection, answer, document. */
export function sendNavigationTiming(counter: PageCounter): void {
  const { timing, navigation } = performance;
  // Both values stay 0 until the event fires; sending earlier would give spans with a missing end.
  // The retry has no upper bound.
  if (!timing.domContentLoadedEventStart && !timing.domContentLoadedEventEnd) {
    setTimeout(() => sendNavigationTiming(counter), retryDelay);
    return;
  }
  const start = timing.navigationStart;
  // Not every browser has this property, so its field is left out when it is missing.
  const { deviceMemory } = navigator as { deviceMemory?: number };
  // Each span is sent as the difference of its two moments, so it does not depend on when
  // navigation started.
  const spans: [id: string, from: number, to: number][] = [
    ["1036", start, timing.domainLookupStart],
    ["1037", timing.domainLookupStart, timing.domainLookupEnd],
    ["1038", timing.connectStart, timing.connectEnd],
    ...(timing.secureConnectionStart
      ? [["1383", timing.secureConnectionStart, timing.connectEnd] as [string, number, number]]
      : []),
    ["1039", timing.connectEnd, timing.responseStart],
    ["1040", timing.responseStart, timing.responseEnd],
    ["1040.906", timing.domainLookupStart, timing.responseEnd],
    ["1310.2084", timing.responseStart, timing.domLoading],
    ["1310.2085", timing.responseStart, timing.domInteractive],
    ["1310.1309", timing.domContentLoadedEventStart, timing.domContentLoadedEventEnd],
    ["1310.1007", timing.responseStart, timing.domContentLoadedEventStart],
  ];
  counter.sendCounter("690.1033", [
    ...counter.getCommonVars(),
    `2129=${start}`,
    ...spans.map(([id, from, to]) => `${id}=${normalize(to - from)}`),
    ...(deviceMemory ? [`3140=${deviceMemory}`] : []),
    `3141=${navigator.hardwareConcurrency}`,
    ...getTimingFields(timing, start),
    ...getVisibilityFields(),
    ...(navigation.redirectCount ? [`1384.1385=${navigation.redirectCount}`] : []),
    ...([1, 2].includes(navigation.type) ? [`770.76=${navigation.type}`] : []),
    ...getConnectionFields(),
  ]);
}

export function observeNavigationEntry(counter: PageCounter): void {
  observeEntries("navigation", ([entry], observer) => {
    if (!entry) return;
    // Disconnecting after the first entry keeps this to one line per call.
    observer.disconnect();
    const fields = [...counter.getCommonVars(), ...getTimingFields(entry), ...getConnectionFields()];
    counter.sendCounter("690.2096.2892", fields);
  });
}
