import { expect, test } from "vitest";
import { adoptRange, computeRowWindow, fullyVisibleRows, scrollPositionOf } from "./row-window.ts";

const rows = { count: 100, getHeight: () => 40, gap: 0, rowsAhead: 4, viewportHeight: 200, headerHeight: 0 };

test("renders four rows above the visible ones and three below", () => {
  expect(computeRowWindow({ ...rows, scrollTop: 410 })).toEqual({
    begin: 6,
    end: 18,
    first: 10,
    last: 15,
    firstFraction: 0.75,
    lastFraction: 0.25,
    totalHeight: 4000,
    translateY: 240,
  });
});

test("starts at the first row while the header is in view, and ends at the last", () => {
  const atHeader = computeRowWindow({ ...rows, headerHeight: 100, scrollTop: 50 });
  expect(atHeader).toMatchObject({ first: -1, begin: 0, translateY: 0, last: 3 });
  const atEnd = computeRowWindow({ ...rows, gap: 8, scrollTop: 100 * 48 - 8 - 200 });
  expect(atEnd).toMatchObject({ last: 99, end: 99, begin: 91, translateY: 91 * 48, totalHeight: 4792 });
  expect(computeRowWindow({ ...rows, count: 0, scrollTop: 0 })).toMatchObject({ begin: 0, end: -1, totalHeight: 0 });
});

test("a row that is hardly cut still counts as visible", () => {
  const cut = (scrollTop: number) => fullyVisibleRows(computeRowWindow({ ...rows, scrollTop }));
  expect(cut(4)).toEqual({ visibleBegin: 0, visibleEnd: 4 });
  expect(cut(5)).toEqual({ visibleBegin: 1, visibleEnd: 4 });
});

test.each([
  ["grows with a short list", { begin: 0, end: 2 }, 3, 50, { begin: 0, end: 16 }],
  ["keeps its place", { begin: 20, end: 35 }, 50, 49, { begin: 20, end: 35 }],
  ["follows a list that lost its end", { begin: 20, end: 35 }, 50, 30, { begin: 20, end: 29 }],
  ["falls back to the last rows", { begin: 20, end: 35 }, 50, 10, { begin: 1, end: 9 }],
])("the rendered range %s", (_name, range, oldCount, newCount, expected) =>
  expect(adoptRange(range, oldCount, newCount)).toEqual(expected),
);

test("scrolls to a row's top", () => {
  expect(scrollPositionOf(2, { ...rows, gap: 8 })).toBe(96);
  expect(scrollPositionOf(0, rows)).toBe(0);
});
