/** The first and the last rendered row. */
export interface RowRange {
  begin: number;
  end: number;
}

export interface RowMeasures {
  count: number;
  getHeight: (index: number) => number;
  gap: number;
  scrollTop: number;
  viewportHeight: number;
  headerHeight: number;
}

export interface VisibleRows {
  /** First and last visible row; -1 while the header is still in view. */
  first: number;
  last: number;
  /** How much of those two is visible, 0 to 1. */
  firstFraction: number;
  lastFraction: number;
  /** Of all rows and gaps. */
  totalHeight: number;
  /** Offset of each row down to the last visible one. */
  tops: readonly number[];
}

export function findVisibleRows(measures: RowMeasures): VisibleRows {
  const { count, getHeight, gap, scrollTop, viewportHeight, headerHeight } = measures;
  const tops: number[] = [];
  let first = -1;
  let last = scrollTop + viewportHeight <= headerHeight ? 0 : count - 1;
  let firstFraction = 1;
  let lastFraction = 1;
  let isLastFound = false;
  let totalHeight = 0;

  for (let index = 0; index < count; index++) {
    if (index > 0) totalHeight += gap;
    const height = getHeight(index);
    if (!isLastFound) tops.push(totalHeight);
    totalHeight += height;
    if (isLastFound) continue;
    const bottomBelowTop = headerHeight + totalHeight - scrollTop;
    const bottomBelowBottom = bottomBelowTop - viewportHeight;
    if (bottomBelowTop > 0 && bottomBelowTop <= height) {
      first = index;
      firstFraction = bottomBelowTop / height;
    }
    if (bottomBelowBottom > 0 && bottomBelowBottom <= height) {
      last = index;
      lastFraction = Math.min(1 - bottomBelowBottom / height, 1);
      isLastFound = true;
    }
  }
  return { first, last, firstFraction, lastFraction, totalHeight, tops };
}

interface RangeOptions {
  count: number;
  /** Rows rendered beyond the visible ones. */
  rowsAhead: number;
  /** Rendered so far. */
  shown: RowRange;
  /** Rows that went by since the last look, negative upwards. */
  passed: number;
}

/**
 * The rows to render. They stay as they are while they still cover what is visible; in a fast scroll more are rendered
 * on the way ahead, so that a busy moment shows no gap.
 */
export function chooseRange({ first, last }: VisibleRows, { count, rowsAhead, shown, passed }: RangeOptions): RowRange {
  const isCovered = shown.begin <= Math.max(first - 1, 0) && shown.end >= Math.min(last + 1, count - 1);
  if (isCovered && shown.end < count) return shown;
  const isJump = Math.abs(passed) > last - first;
  const hurry = isJump ? 0 : Math.min(Math.abs(passed) * rowsAhead, 6 * rowsAhead);
  return {
    begin: Math.max(first - rowsAhead - (passed < 0 ? hurry : 0), 0),
    end: Math.min(last + rowsAhead - 1 + (passed > 0 ? hurry : 0), count - 1),
  };
}

/** What to render next while the present rows still do: the way ahead, before the reader gets there. */
export function chooseNextRange({ first, last }: VisibleRows, { count, rowsAhead, shown, passed }: RangeOptions) {
  const isNearEnd = passed > 0 && shown.end < Math.min(last + rowsAhead, count - 1);
  const isNearBegin = passed < 0 && shown.begin > Math.max(first - rowsAhead, 0);
  if (!isNearEnd && !isNearBegin) return undefined;
  return {
    begin: Math.max(first - rowsAhead * (isNearBegin ? 3 : 1), 0),
    end: Math.min(last + rowsAhead * (isNearEnd ? 3 : 1), count - 1),
  };
}

/** Rows that count as visible: nine tenths of them can be seen. */
export const fullyVisibleRows = ({ first, last, firstFraction, lastFraction }: VisibleRows) => ({
  visibleBegin: firstFraction < 0.9 ? first + 1 : first,
  visibleEnd: lastFraction < 0.9 ? last - 1 : last,
});

const firstRows = 8;
export const initialRange: RowRange = { begin: 0, end: firstRows - 1 };

/** Where the rendered rows lie in a new list, until the next measurement. */
export function adoptRange({ begin, end }: RowRange, oldCount: number, newCount: number): RowRange {
  if (oldCount < firstRows && newCount > oldCount) {
    return { begin: Math.min(begin, newCount - 1), end: Math.min(newCount - 1, begin + 2 * firstRows) };
  }
  if (end < newCount) return { begin, end };
  if (begin >= newCount) return { begin: Math.max(0, newCount - firstRows - 1), end: newCount - 1 };
  return { begin: Math.max(0, Math.min(begin, end - firstRows)), end: newCount - 1 };
}

/** Where the list scrolls to for a row: its top, except that the last row goes to the very end. */
export function scrollPositionOf(
  index: number,
  { count, getHeight, gap }: Pick<RowMeasures, "count" | "getHeight" | "gap">,
) {
  if (index <= 0) return 0;
  let bottom = 0;
  for (let row = 0; row <= index; row++) bottom += getHeight(row) + (row ? gap : 0);
  return index === count - 1 ? bottom : bottom - getHeight(index);
}
