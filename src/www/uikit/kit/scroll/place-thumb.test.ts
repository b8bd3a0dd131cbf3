/*
 * Checks thumb height and offset on a 200 px track, for ordinary, very long and overscrolled
 * content.
 */
import { expect, test } from "vitest";
import { placeThumb } from "./place-thumb.ts";

// At scrollTop -40 the offset would be -40 * 100 / 200 = -20, so 20 px come off the height of 100,
// which leaves 80.
test.each([
  ["content that fits hides the bar", { scrollHeight: 100, clientHeight: 99, scrollTop: 0 }, undefined],
  ["half way", { scrollHeight: 400, clientHeight: 200, scrollTop: 100 }, { height: 100, offset: 50 }],
  ["never below 24", { scrollHeight: 20000, clientHeight: 200, scrollTop: 0 }, { height: 24, offset: 0 }],
  ["overscrolled at the top", { scrollHeight: 400, clientHeight: 200, scrollTop: -40 }, { height: 80, offset: 0 }],
  ["overscrolled at the end", { scrollHeight: 400, clientHeight: 200, scrollTop: 240 }, { height: 80, offset: 120 }],
])("%s", (_name, sizes, expected) => expect(placeThumb({ ...sizes, trackHeight: 200 })).toEqual(expected));
