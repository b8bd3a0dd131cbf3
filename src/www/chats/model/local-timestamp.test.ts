/*
 * Pins how local message times are made and recognised, in microseconds.
 */
import { expect, it } from "vitest";
import { isLocalTimestamp, makeLocalTimestamp } from "./local-timestamp.ts";

it("puts a new local message after the last one even when the clock lags", () => {
  // The clock is one millisecond behind, so the result moves to the millisecond after the last
  // message.
  expect(makeLocalTimestamp(1_699_999_999_999, 1_700_000_000_000_999)).toBe(1_700_000_000_001_999);
  expect(makeLocalTimestamp(1_700_000_000_005, 1_700_000_000_000_123)).toBe(1_700_000_000_005_999);
  expect([123, 997, 998, 999, 1000].map(isLocalTimestamp)).toEqual([false, false, true, true, false]);
});
