/** Rows in the page: `begin` is the absolute index of the first, `end` of the one after the last. */
export interface RowWindow {
  readonly begin: number;
  readonly end: number;
}

/** What the page measured: offsets from the top of the moving content, in pixels. */
export interface MeasuredContent extends RowWindow {
  readonly tops: readonly number[];
  readonly heights: readonly number[];
  readonly contentHeight: number;
  readonly viewportHeight: number;
}

export type Edge = "top" | "bottom";

export interface RowAnchor {
  readonly index: number;
  readonly align: Edge;
  readonly pivot?: Edge | undefined;
  readonly deltaY?: number | undefined;
}

export interface VisibleRows {
  readonly first: number;
  readonly last: number;
  /** Of the first row: the height in view and the height hidden above the viewport. */
  readonly areas: readonly [visible: number, hidden: number];
}

export const nothingMeasured: MeasuredContent = {
  begin: 0,
  end: 0,
  tops: [],
  heights: [],
  contentHeight: 0,
  viewportHeight: 0,
};

/** Positions count from the end of the content, so rows added above never move what is on screen. */
export const getViewportTop = (content: MeasuredContent, position: number) =>
  content.contentHeight - content.viewportHeight - position;

const getMaxPosition = (content: MeasuredContent) => Math.max(0, content.contentHeight - content.viewportHeight);

export const clampPosition = (content: MeasuredContent, position: number) =>
  Math.min(Math.max(0, position), getMaxPosition(content));

const topOf = (content: MeasuredContent, index: number) => content.tops[index - content.begin] ?? 0;
const heightOf = (content: MeasuredContent, index: number) => content.heights[index - content.begin] ?? 0;
export const isRendered = (rows: RowWindow, index: number) => index >= rows.begin && index < rows.end;

export function findVisibleRows(content: MeasuredContent, position: number): VisibleRows {
  const viewportTop = getViewportTop(content, position);
  const viewportBottom = viewportTop + content.viewportHeight;
  const count = content.end - content.begin;
  let first = 0;
  while (first < count - 1 && (content.tops[first] ?? 0) + (content.heights[first] ?? 0) <= viewportTop) first += 1;
  let last = count - 1;
  while (last > first && (content.tops[last] ?? 0) >= viewportBottom) last -= 1;
  const height = content.heights[first] ?? 0;
  const hidden = Math.min(height, Math.max(0, viewportTop - (content.tops[first] ?? 0)));
  return { first: content.begin + first, last: content.begin + last, areas: [height - hidden, hidden] };
}

/** Distance from a row's edge to the viewport's edge: positive when the row's edge lies above it. */
export function getRowOffset(content: MeasuredContent, position: number, index: number, edge: Edge, pivot: Edge) {
  if (!isRendered(content, index)) return 0;
  const viewportEdge = getViewportTop(content, position) + (edge === "bottom" ? content.viewportHeight : 0);
  const rowEdge = topOf(content, index) + (pivot === "bottom" ? heightOf(content, index) : 0);
  return viewportEdge - rowEdge;
}

/**
 * The position that brings the anchor's row edge to the edge of the viewport that it names.
 * It may lie beyond the rendered rows, as long as others can still be drawn there.
 */
export function getAnchorPosition(content: MeasuredContent, anchor: RowAnchor, size: number) {
  const { index, align, pivot = align, deltaY = 0 } = anchor;
  const isEnd = align === "bottom" && pivot === "bottom" && index >= size - 1;
  return isEnd ? -deltaY : getRowOffset(content, 0, index, align, pivot) - deltaY;
}

/**
 * The row whose place on the screen has to survive a change: the first one that begins inside the
 * viewport. A row cut by the upper edge comes last, because it may grow above what is being read.
 */
export function findReferenceRows(content: MeasuredContent, position: number): number[] {
  const { first, last } = findVisibleRows(content, position);
  const rows: number[] = [];
  for (let index = first; index <= last; index += 1) rows.push(index);
  const isCut = rows.length > 1 && topOf(content, first) < getViewportTop(content, position) - 0.5;
  return isCut ? [...rows.slice(1), first] : rows;
}

export interface ScrollbarGeometry {
  readonly height: number;
  readonly top: number;
  /** Content pixels for one pixel of the track. */
  readonly scale: number;
}

const minThumbHeight = 24;

/** `above` and `below` are the heights of the rows that are not in the page. */
export function getScrollbar(
  content: MeasuredContent,
  position: number,
  above: number,
  below: number,
  trackHeight: number,
): ScrollbarGeometry | undefined {
  const total = above + content.contentHeight + below;
  if (content.viewportHeight >= total || trackHeight <= 0) return undefined;
  const height = Math.max((trackHeight * content.viewportHeight) / total, minThumbHeight);
  const scale = (total - content.viewportHeight) / (trackHeight - height) || 1;
  const top = Math.min((above + getViewportTop(content, position)) / scale, trackHeight - height);
  return { height, top: Math.max(0, top), scale };
}
