/*
 * Checks the paging of the thread list by time: going down page by page, staying in place when a
 * new thread comes in on top, and finding how far the known threads reach.
 */
import { expect, it } from "vitest";
import { findKnownEnd, getLoadedItems, getNextPage } from "./thread-pages.ts";

/**
 * Times fall by one per thread, from 1000 for t0 to 881 for t119.
 */
const items = Array.from({ length: 120 }, (_, place) => ({ id: `t${place}`, time: 1000 - place }));
const ids = (page: readonly { id: string }[]) => [page[0]?.id, page.at(-1)?.id];

it("goes down the list page by page, also when news come in on top", () => {
  const first = getNextPage(items, Number.POSITIVE_INFINITY);
  expect(ids(first)).toEqual(["t0", "t49"]);
  // This is 951, the time of t49, so the next page starts with t50 at 950.
  const end = first.at(-1)?.time ?? 0;
  const withNews = [{ id: "new", time: 2000 }, ...items];
  expect(ids(getLoadedItems(withNews, end))).toEqual(["new", "t49"]);
  expect(ids(getNextPage(withNews, end))).toEqual(["t50", "t99"]);
  expect(getNextPage(items, 1000 - 119)).toEqual([]);
  expect(getLoadedItems(items, undefined)).toEqual([]);
});

it("begins after what is known already", () => {
  // The gap at t3 ends the known part at t2, whose time is 1000 - 2.
  expect(findKnownEnd(items, id => id !== "t3")).toBe(998);
  expect(findKnownEnd(items, id => id !== "t0")).toBeUndefined();
  expect(findKnownEnd(items, () => true)).toBe(881);
});
