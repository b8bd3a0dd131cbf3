/*
 * Turns the browser's paint, element, layout shift and first input entries into marks and counters
 * of the page counter. Paints and the first input are told as they are observed. The largest paint
 * and the shift score may still change while the page is open, so their last values wait for
 * `onceHidden`.
 */
import { observeEntries } from "./observe-entries.ts";
import type { PageCounter } from "./page-counter.ts";
import { onceHidden } from "./page-visibility.ts";

const paintIds: Readonly<Record<string, string>> = { "first-paint": "2793", "first-contentful-paint": "2794" };

interface LargestPaint extends PerformanceEntry {
  renderTime: number;
  loadTime: number;
}

interface LayoutShift extends PerformanceEntry {
  value: number;
  hadRecentInput: boolean;
}

interface FirstInput extends PerformanceEntry {
  processingStart: number;
}

export function measurePaint(counter: PageCounter): void {
  if (!counter.canMeasurePaint()) return;
  observeEntries("paint", entries => {
    for (const { name, startTime } of entries) {
      const id = paintIds[name];
      if (id) counter.sendTimeMark(`1926.${id}`, startTime, false);
    }
  });
  if (!counter.settings.sendAutoElementTiming) return;
  observeEntries<PerformanceEntry & { identifier: string }>("element", entries => {
    for (const { identifier, startTime } of entries)
      counter.sendTimeMark(`element-timing.${identifier}`, startTime, false);
  });
}

/** The candidate counts at once, the last one when the page is left. */
export function measureLargestPaint(counter: PageCounter): void {
  if (!counter.canMeasurePaint()) return;
  let latest: number | undefined;
  const observer = observeEntries<LargestPaint>("largest-contentful-paint", entries => {
    const isFirst = latest === undefined;
    // Each later candidate replaces the one before. `renderTime` is 0 for images of another origin
    // that don't share their timing, and then the load time stands in.
    for (const { renderTime, loadTime } of entries) latest = renderTime || loadTime;
    if (isFirst) counter.sendTimeMark("largest-loading-elem-paint", latest, false);
  });
  onceHidden(() => {
    observer?.disconnect();
    if (latest !== undefined) counter.sendTimeMark("largest-contentful-paint", latest, false);
    // `onceHidden` may call again on `pagehide`; with nothing left here, the second call sends
    // nothing.
    latest = undefined;
  });
}

export function measureLayoutShift(counter: PageCounter): void {
  // `undefined` means already sent, which is not the same as 0: a page without shifts still
  // reports `s=0`.
  let score: number | undefined = 0;
  const observer = observeEntries<LayoutShift>("layout-shift", entries => {
    // Shifts soon after the user's input are taken as its expected result and don't add to the
    // score.
    for (const { value, hadRecentInput } of entries) if (!hadRecentInput && score !== undefined) score += value;
  });
  onceHidden(() => {
    observer?.disconnect();
    if (score === undefined) return;
    // Six decimals hide the noise of adding fractions: 0.1 + 0.2 is sent as 0.3.
    const rounded = Math.round(score * 1e6) / 1e6;
    counter.sendCounter("690.2096.4004", [...counter.getCommonVars(), `s=${rounded}`]);
    score = undefined;
  });
}

export function measureFirstInput(counter: PageCounter): void {
  observeEntries<FirstInput>("first-input", ([entry], observer) => {
    if (!entry) return;
    observer.disconnect();
    // The wait before handlers could run, not their own time: input at 1000 handled from 1016
    // gives 16.
    counter.sendDelta("first-input", entry.processingStart - entry.startTime);
  });
}
