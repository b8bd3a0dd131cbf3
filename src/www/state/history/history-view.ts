/*
 * Builds the readonly views that lists show from a chat's registry. A view's timestamps are
 * confirmed messages followed by the send queue, and `pending` tells where the queue begins, so a
 * rebuild can cut off the old queue and append the current one. A newly collected window goes
 * through mergeHistoryViews, which joins it with the confirmed part and has createHistoryView work
 * out the edge flags again.
 */
import type { ChatHistoryRegistry } from "./chat-history-registry.ts";
import type { HistoryWindow } from "./history-window.ts";

/** The messages that a list shows; a list may keep more in the same record. */
export interface HistoryView {
  /** Oldest first; the last `pending` of them wait to be sent. */
  readonly timestamps: readonly number[];
  readonly pending: number;
  readonly isFirst: boolean;
  readonly isLast: boolean;
  readonly isLoading: boolean;
  readonly beginTs: number;
  readonly endTs: number;
}

const getConfirmed = ({ timestamps, pending }: HistoryView) => timestamps.slice(0, timestamps.length - pending);

/**
 * `confirmed` must come without queued messages, because the whole send queue is appended here and
 * would otherwise show them twice.
 */
export function createHistoryView<View extends HistoryView>(
  { cache, historyStartTs, lastKnownTimestamp, lastTimestamp, sendQueue }: ChatHistoryRegistry,
  previous: View,
  confirmed: readonly number[],
  beginTs: number,
  endTs: number,
): View {
  // While the message at `beginTs` is not in the cache, `isFirst` stays false, since its link
  // backwards cannot be read.
  const first = cache.get(beginTs);
  return {
    ...previous,
    timestamps: [...confirmed, ...sendQueue],
    pending: sendQueue.length,
    isFirst: first !== undefined && (first.prevTimestamp ?? 0) <= historyStartTs,
    isLast: endTs === Math.max(lastTimestamp, lastKnownTimestamp),
    isLoading: false,
    beginTs,
    endTs,
  };
}

export const refreshHistoryViewPending = <View extends HistoryView>(
  { sendQueue }: ChatHistoryRegistry,
  view: View,
): View => ({ ...view, timestamps: [...getConfirmed(view), ...sendQueue], pending: sendQueue.length });

/** Puts the new run in the place of the part that it covers. */
function mergeRuns(known: readonly number[], run: readonly number[]): readonly number[] {
  const [first, last] = [run[0], run.at(-1)];
  if (first === undefined || last === undefined) return known;
  // With known [1, 2, 5, 9] and run [2, 3, 5], begin is 1 and end is 3, which gives [1, 2, 3, 5,
  // 9]. Both lists must be sorted, oldest first.
  const begin = known.findIndex(timestamp => timestamp >= first);
  const end = known.findLastIndex(timestamp => timestamp <= last) + 1;
  if (begin < 0) return [...known, ...run];
  return [...known.slice(0, begin), ...run, ...known.slice(Math.max(begin, end))];
}

export function mergeHistoryViews<View extends HistoryView>(
  registry: ChatHistoryRegistry,
  view: View,
  { timestamps, beginTs, endTs }: HistoryWindow,
): View {
  // A `beginTs` of 0 means no bound yet, so 0 and 5000 give 5000, where a plain minimum would keep
  // 0.
  return createHistoryView(
    registry,
    view,
    mergeRuns(getConfirmed(view), timestamps),
    view.beginTs === 0 || beginTs === 0 ? view.beginTs || beginTs : Math.min(view.beginTs, beginTs),
    Math.max(view.endTs, endTs),
  );
}
