/*
 * Checks how log arguments become text and how arbitrary values become plain data. The table calls
 * formatLogMessage directly; the second test goes through normalizeLogValue and ends with a whole
 * record from toAppLogRecord.
 */
import { expect, test } from "vitest";
import { formatLogMessage, toAppLogRecord } from "./app-log-record.ts";
import { normalizeLogValue } from "./normalize-log-value.ts";

test.each([
  ["%d of %i", ["12.7", 3], "12 of 3"],
  ["%cstyled", ["color: red"], "styled"],
  ["100%%", [], "100%"],
  ["%s %s", ["x"], "x %s"],
  ["done", ["", 5, { a: 1 }], 'done 5 {"a":1}'],
])("%s is filled", (format, values, expected) => {
  expect(formatLogMessage(format, values)).toBe(expected);
});

test("any value becomes one that can be sent", () => {
  // Stands twice side by side, not inside itself, so both copies must come out in full; only
  // `self` closes a loop.
  const shared = { part: 1 };
  const circle: Record<string, unknown> = { twice: [shared, shared], big: 10n, run: function run() {} };
  circle.self = circle;
  expect(normalizeLogValue(circle)).toEqual({
    twice: [{ part: 1 }, { part: 1 }],
    big: "10n",
    run: "[Function: run]",
    self: "[Circular]",
  });
  expect(normalizeLogValue(new Error("a", { cause: new Error("b") }))).toMatchObject({ cause: { message: "b" } });
  // toISOString throws a RangeError for an invalid date, and the normaliser turns that into the
  // marker.
  expect(normalizeLogValue(new Date(Number.NaN))).toBe("[Unserializable]");
  expect(toAppLogRecord({ namespace: "sync", args: [{ a: 1 }] }).payload).toEqual({ fmt: "%O", values: [{ a: 1 }] });
});
