/*
 * Checks the arithmetic of the row window with plain numbers and no DOM. Most cases use 100 rows
 * of 40 pixels in a viewport of 200, so the expected values can be worked out by hand.
 */
import { expect, test } from "vitest";
import {
  adoptRange,
  chooseRange,
  findVisibleRows,
  fullyVisibleRows,
  scrollPositionOf,
  type VisibleRows,
} from "./row-window.ts";

const rows = { count: 100, getHeight: () => 40, gap: 0, viewportHeight: 200, headerHeight: 0 };
/**
 * An end of -1 covers no visible row, so chooseRange has to work out a new range.
 */
const nothing = { begin: 0, end: -1 };
const range = (visible: { first: number; last: number }, options: object = {}) =>
  chooseRange(visible as VisibleRows, { count: 100, rowsAhead: 4, shown: nothing, passed: 0, ...options });

test("finds the visible rows below the header and down to the end", () => {
  // Row 10 spans 400 to 440 and shows 30 of its 40 pixels; the viewport ends at 610, 10 pixels
  // into row 15.
  const inTheMiddle = findVisibleRows({ ...rows, scrollTop: 410 });
  expect(inTheMiddle).toMatchObject({
    first: 10,
    last: 15,
    firstFraction: 0.75,
    lastFraction: 0.25,
    totalHeight: 4000,
  });
  expect(inTheMiddle.tops[6]).toBe(240);
  // Half of the header is still in view, and 150 pixels are left for rows, which end inside row 3.
  expect(findVisibleRows({ ...rows, headerHeight: 100, scrollTop: 50 })).toMatchObject({ first: -1, last: 3 });
  // The greatest scroll position: all rows and gaps, less the gap that does not follow the last
  // row, less the viewport.
  const atEnd = findVisibleRows({ ...rows, gap: 8, scrollTop: 100 * 48 - 8 - 200 });
  expect(atEnd).toMatchObject({ last: 99, totalHeight: 4792 });
  expect(atEnd.tops[91]).toBe(91 * 48);
  expect(findVisibleRows({ ...rows, count: 0, scrollTop: 0 })).toMatchObject({ first: -1, last: -1, totalHeight: 0 });
});

test("renders some rows around the visible ones, and more on the way ahead", () => {
  const visible = { first: 10, last: 15 };
  expect(range(visible)).toEqual({ begin: 6, end: 18 });
  expect(range({ first: -1, last: 3 })).toEqual({ begin: 0, end: 6 });
  expect(range({ first: 95, last: 99 })).toEqual({ begin: 91, end: 99 });
  // Two rows passed, times four rows ahead, add 8 to the end of 18.
  expect(range(visible, { passed: 2 })).toEqual({ begin: 6, end: 26 });
  expect(range(visible, { passed: -1 })).toEqual({ begin: 2, end: 18 });
  // Passing 50 rows is more than the visible span of 5, so it counts as a jump without a
  // direction.
  expect(range(visible, { passed: 50 })).toEqual({ begin: 6, end: 18 });
});

test("leaves the rendered rows alone while they cover what is visible", () => {
  const shown = { begin: 6, end: 18 };
  // The same object must come back, not just an equal one.
  expect(range({ first: 12, last: 17 }, { shown })).toBe(shown);
  expect(range({ first: 13, last: 18 }, { shown })).toEqual({ begin: 9, end: 21 });
  // Row 18 no longer exists in a list of 18, so the range is chosen anew although it covers the
  // visible rows.
  expect(range({ first: 12, last: 17 }, { shown, count: 18 })).toEqual({ begin: 8, end: 17 });
});

test("a row that is hardly cut still counts as visible", () => {
  const cut = (scrollTop: number) => fullyVisibleRows(findVisibleRows({ ...rows, scrollTop }));
  // 36 of 40 pixels are exactly nine tenths; one pixel less and row 0 drops out.
  expect(cut(4)).toEqual({ visibleBegin: 0, visibleEnd: 4 });
  expect(cut(5)).toEqual({ visibleBegin: 1, visibleEnd: 4 });
});

test.each([
  ["grows with a short list", { begin: 0, end: 2 }, 3, 50, { begin: 0, end: 16 }],
  ["keeps its place", { begin: 20, end: 35 }, 50, 49, { begin: 20, end: 35 }],
  ["follows a list that lost its end", { begin: 20, end: 35 }, 50, 30, { begin: 20, end: 29 }],
  ["falls back to the last rows", { begin: 20, end: 35 }, 50, 10, { begin: 1, end: 9 }],
])("the rendered range %s", (_name, before, oldCount, newCount, expected) =>
  expect(adoptRange(before, oldCount, newCount)).toEqual(expected),
);

test("scrolls to a row's top", () => {
  // Down to the bottom of row 2 it is 40 + 48 + 48 = 136, less the row's own 40.
  expect(scrollPositionOf(2, { ...rows, gap: 8 })).toBe(96);
  expect(scrollPositionOf(0, rows)).toBe(0);
});
