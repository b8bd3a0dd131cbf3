/*
 * Checks how a saved size and place are fitted to the screens at hand, one table row per case.
 */
import { expect, test } from "vitest";
import { fitBounds } from "./window-bounds.ts";

const laptop = { x: 0, y: 0, width: 1366, height: 768 };
/**
 * Begins where the laptop's screen ends. A window at x 1500, 900 wide, has its middle at 1950: on
 * this screen, but beyond the laptop's 1366.
 */
const second = { x: 1366, y: 0, width: 1920, height: 1080 };

test.each([
  ["nothing saved", undefined, [laptop], { width: 1200, height: 768 }],
  ["as it was", { x: 10, y: 20, width: 900, height: 700 }, [laptop], { x: 10, y: 20, width: 900, height: 700 }],
  ["its screen is gone", { x: 1500, y: 20, width: 900, height: 700 }, [laptop], { width: 900, height: 700 }],
  [
    "its screen is there",
    { x: 1500, y: 20, width: 900, height: 700 },
    [laptop, second],
    { x: 1500, y: 20, width: 900, height: 700 },
  ],
  ["larger than the screen", { width: 4000, height: 3000 }, [laptop], { width: 1366, height: 768 }],
  ["rubbish", { x: "left", width: null, height: 1 }, [laptop], { width: 1200, height: 480 }],
])("%s", (_name, saved, screens, expected) => {
  expect(fitBounds(saved, screens)).toEqual(expected);
});
