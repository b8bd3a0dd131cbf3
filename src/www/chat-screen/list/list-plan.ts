import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { getLastWindow, getWindowAt } from "./row-window.ts";
import { isRendered, type RowAnchor, type RowWindow } from "./scroll-geometry.ts";

export interface ListPlan extends RowWindow {
  /** Where the content has to come to rest; without it, what is on the screen stays in its place. */
  readonly placing: RowAnchor | undefined;
}

export interface ListSituation extends RowWindow {
  readonly rows: readonly number[];
  readonly viewportHeight: number;
  /** The list ends with the newest row, is near its end, and follows new rows. */
  readonly followsEnd: boolean;
  readonly stickyAnchor: HistoryAnchor | undefined;
}

/** Further rows are jumped to. */
const longestGlide = 60;

export function getAnchorIndex(rows: readonly number[], { timestamp, offset = 0, sticky }: HistoryAnchor): number {
  const index = rows.indexOf(timestamp);
  if (index < 0) return index;
  const isStillToCome = sticky && index + offset >= rows.length;
  return isStillToCome ? -1 : Math.min(index + offset, rows.length - 1);
}

export function canGlideTo(window: RowWindow, index: number) {
  return window.end > window.begin && index >= window.begin - longestGlide && index < window.end + longestGlide;
}

export function planEnd(size: number, viewportHeight: number): ListPlan {
  return { ...getLastWindow(size, viewportHeight), placing: { index: size - 1, align: "bottom" } };
}

export function planAnchor(anchor: RowAnchor, size: number, viewportHeight: number): ListPlan {
  const isEnd = anchor.align === "bottom" && anchor.index >= size - 1;
  const window = isEnd ? getLastWindow(size, viewportHeight) : getWindowAt(anchor.index, size, viewportHeight);
  return { ...window, placing: anchor };
}

/** The window over changed rows: the same messages stay drawn, or the list goes on to its new end. */
export function planRows(now: ListSituation, rows: readonly number[]): ListPlan {
  const { viewportHeight, stickyAnchor } = now;
  if (now.end === now.begin) return planEnd(rows.length, viewportHeight);
  if (now.followsEnd) {
    const end = planEnd(rows.length, viewportHeight);
    const firstNew = stickyAnchor ? getAnchorIndex(rows, stickyAnchor) : -1;
    const hasLeft = firstNew >= 0 && !isRendered(end, firstNew);
    return hasLeft ? planAnchor({ index: firstNew, align: "top" }, rows.length, viewportHeight) : end;
  }
  for (let index = now.begin; index < now.end; index += 1) {
    const begin = rows.indexOf(now.rows[index] ?? Number.NaN);
    if (begin >= 0) return { begin, end: Math.min(rows.length, begin + now.end - index), placing: undefined };
  }
  return planEnd(rows.length, viewportHeight);
}
