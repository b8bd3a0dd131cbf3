import { clampPosition, getViewportTop, type MeasuredContent, type RowWindow } from "./scroll-geometry.ts";

/** Rows enter and leave the page in steps, so that a slow scroll does not render on every frame. */
const windowStep = 4;
const shortestRow = 32;

const countRowsThatFit = (viewportHeight: number) => Math.ceil(viewportHeight / shortestRow);

export function getWindowAt(index: number, size: number, viewportHeight: number): RowWindow {
  const count = countRowsThatFit(viewportHeight);
  const end = Math.min(Math.max(index - windowStep, 0) + count + windowStep, size);
  return { begin: Math.max(0, Math.min(index - windowStep, end - count)), end };
}

export function getLastWindow(size: number, viewportHeight: number): RowWindow {
  return { begin: Math.max(0, size - countRowsThatFit(viewportHeight)), end: size };
}

const toWholeSteps = (rows: number, round: (steps: number) => number) => round(rows / windowStep) * windowStep;

function countRowsFor(pixels: number, available: number, heightAt: (step: number) => number) {
  let rows = 0;
  for (let covered = 0; covered < pixels && rows < available; rows += 1) covered += heightAt(rows);
  return Math.min(available, toWholeSteps(rows, Math.ceil));
}

/**
 * The window for a position that may lie beyond the rendered rows: at least `margin` pixels are covered
 * on both sides of the viewport, and rows further off than twice that leave the page.
 */
export function coverViewport(
  content: MeasuredContent,
  position: number,
  size: number,
  margin: number,
  estimateHeight: (index: number) => number,
): RowWindow {
  const { begin, end, tops, heights } = content;
  const missingAbove = margin - getViewportTop(content, position);
  const missingBelow = margin - position;
  const added = {
    above: countRowsFor(missingAbove, begin, step => estimateHeight(begin - 1 - step)),
    below: countRowsFor(missingBelow, size - end, step => estimateHeight(end + step)),
  };

  const reachable = clampPosition(content, position);
  const firstKept = getViewportTop(content, reachable) - 2 * margin;
  const lastKept = content.contentHeight - reachable + 2 * margin;
  const isFarAbove = (top: number, row: number) => top + (heights[row] ?? 0) <= firstKept;
  const farAbove = tops.findIndex((top, row) => !isFarAbove(top, row));
  const farBelow = tops.length - 1 - tops.findLastIndex(top => top < lastKept);
  return {
    begin: begin - added.above + toWholeSteps(Math.max(0, farAbove), Math.floor),
    end: end + added.below - toWholeSteps(Math.min(farBelow, tops.length - 1), Math.floor),
  };
}
