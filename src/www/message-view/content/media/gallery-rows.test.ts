/*
 * Checks how pictures are split into rows, and that surplus ones are dropped.
 */
import { expect, test } from "vitest";
import { toGalleryRows } from "./gallery-rows.ts";

test("every picture has its place, up to ten of them", () => {
  const letters = [..."abcdefghijkl"];
  const rowsOf = (count: number) => toGalleryRows(letters.slice(0, count)).map(row => row.join(""));
  expect([1, 3, 5, 7].map(rowsOf)).toEqual([["a"], ["a", "bc"], ["ab", "cde"], ["ab", "cd", "efg"]]);
  // Of twelve, k and l are left out; ten fill rows of 2, 2, 3 and 3.
  expect(rowsOf(12)).toEqual(["ab", "cd", "efg", "hij"]);
});
