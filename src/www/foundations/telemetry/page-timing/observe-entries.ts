/** An engine that lacks a kind of entry simply never reports it. */
export function observeEntries<Entry extends PerformanceEntry>(
  type: string,
  onEntries: (entries: Entry[], observer: PerformanceObserver) => void,
): PerformanceObserver | undefined {
  try {
    const observer = new PerformanceObserver((list, self) => onEntries(list.getEntries() as Entry[], self));
    observer.observe({ type, buffered: true });
    return observer;
  } catch {
    return undefined;
  }
}
