/*
 * Pins the three waveform steps with small inputs: unpacking bytes, fitting levels to a bar count,
 * and drawing the path.
 */
import { expect, test } from "vitest";
import { drawWaveform, resampleLevels, unpackWaveform } from "./voice-waveform.ts";

test("a recording's loudness becomes bars that fit", () => {
  expect(unpackWaveform(atob("EjRW"))).toEqual([1, 2, 3, 4, 5, 6]);
  expect(resampleLevels([4, 4, 8, 8], 2)).toEqual([4, 8]);
  // One level spread over five bars fades toward silence: the first centre is 0.1, so it takes 0.6
  // of 15, which is 9.
  expect(resampleLevels([15], 5)).toEqual([9, 12, 15, 12, 9]);
  expect(drawWaveform([0, 15])).toBe("M 1 9.625 L 1 12.375 M 4 0.6875 L 4 21.3125 ");
});
