/*
 * Checks placePopup against a fixed window of 400 by 300 without scroll, so the results do not
 * depend on a real document. Each row computes its placement while the table is built, and the
 * test body only compares it with the expected tuple.
 */
import { expect, test } from "vitest";
import { type PopupPivot, placePopup, toRect } from "./place-popup.ts";

const viewport = { scrollLeft: 0, scrollTop: 0, clientWidth: 400, clientHeight: 300, innerWidth: 400 };
/**
 * Left and top play no part here, since place passes an anchor each time.
 */
const menu = { left: 0, top: 0, width: 100, height: 80 };

/**
 * Height is left out of the returned tuple, so these cases do not check it.
 */
function place(
  pivot: PopupPivot,
  anchor: [left: number, top: number, width: number, height: number],
  box = menu,
  margin = 0,
) {
  const [left, top, width, height] = anchor;
  const result = placePopup(box, toRect({ left, top, width, height }), margin, pivot, undefined, false, viewport);
  return [result.left, result.top, result.width, result.shouldShowCompact];
}

// In the case of the submenu near the bottom, 250 + 80 passes 300, so it rises by 80 - 30 = 50 to
// 200 and ends at 280, where its item ends.
test.each([
  ["corner opens under the anchor", place("corner", [20, 10, 40, 20]), [20, 30, 100, false]],
  ["corner near the bottom opens above", place("corner", [20, 270, 40, 20]), [20, 190, 100, false]],
  ["submenu opens beside its item", place("submenu", [20, 50, 120, 30]), [140, 50, 100, false]],
  ["submenu without room at the right opens left", place("submenu", [250, 50, 140, 30]), [150, 50, 100, false]],
  ["submenu near the bottom ends with its item", place("submenu", [20, 250, 120, 30]), [140, 200, 100, false]],
  [
    "submenu without room on either side leaves a quarter of its item free",
    place("submenu", [10, 50, 380, 30], { ...menu, width: 360 }),
    [105, 80, 295, true],
  ],
  ["centre stands on the anchor's centre", place("center", [150, 150, 40, 20]), [120, 120, 100, false]],
  ["tooltip stands above", place("tooltip", [150, 150, 40, 20]), [120, 62, 100, false]],
  ["tooltip without room above goes below", place("tooltip", [150, 20, 40, 20]), [120, 48, 100, false]],
  [
    "a popup as wide as the window drops its side margins",
    place("corner", [0, 0, 10, 10], { ...menu, width: 390 }, 10),
    [0, 10, 390, false],
  ],
])("%s", (_name, actual, expected) => {
  expect(actual).toEqual(expected);
});
