/*
 * Turns the layout of the scroller's elements into plain numbers, and numbers for the scrollbar
 * back into styles of its track and thumb.
 */
import type { MeasuredContent, RowWindow, ScrollbarGeometry } from "./scroll-geometry.ts";

export interface ScrollerElements {
  readonly viewport: HTMLElement;
  readonly container: HTMLElement;
  readonly rows: HTMLElement;
  readonly track: HTMLElement;
  readonly thumb: HTMLElement;
}

export function measureContent({ viewport, container, rows }: ScrollerElements, window: RowWindow): MeasuredContent {
  // Row tops count from the container's own top, so a shift of both cancels out: a container at
  // -300 and a row at -180 give 120.
  const { top, height } = container.getBoundingClientRect();
  const rectangles = Array.from(rows.children, row => row.getBoundingClientRect());
  return {
    begin: window.begin,
    end: window.end,
    tops: rectangles.map(row => row.top - top),
    heights: rectangles.map(row => row.height),
    contentHeight: height,
    viewportHeight: viewport.clientHeight,
  };
}

export function drawScrollbar({ track, thumb }: ScrollerElements, geometry: ScrollbarGeometry | undefined) {
  track.hidden = !geometry;
  if (!geometry) return;
  thumb.style.height = `${geometry.height}px`;
  thumb.style.transform = `translate3d(0, ${geometry.top}px, 0)`;
}
