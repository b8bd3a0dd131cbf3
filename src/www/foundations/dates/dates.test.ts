/*
 * Checks date comparisons, date and duration texts and file sizes with the clock held at noon on 1
 * March 2026. Yesterday thus lies in another month, which the day arithmetic has to cross. Months
 * given to `at` count from 0.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { endOfDayMinusMinute, isTomorrow, isValidDottedDate, isYesterday } from "./compare-dates.ts";
import { formatChatListTime, formatDayHeader, formatRelativeDateTime, formatShortDate } from "./format-date.ts";
import {
  formatCallDuration,
  formatDuration,
  formatRelativeTime,
  formatResponseTime,
  formatShortDuration,
} from "./format-duration.ts";
import { TimeUnit } from "./time-unit.ts";

const now = new Date(2026, 2, 1, 12, 0);
beforeEach(() => void vi.useFakeTimers({ now }));
afterEach(() => void vi.useRealTimers());

const at = (...parts: [number, number, number, number?, number?]) => new Date(...parts);

test("a chat list shows the time of today, the weekday of this week, older dates", () => {
  // 23:50 on 28 February is ten minutes before midnight but has another day number, so it shows
  // its weekday. The 21st is eight days before today's midnight and gets a date.
  const list = [at(2026, 2, 1, 0, 10), at(2026, 1, 28, 23, 50), at(2026, 1, 21)].map(date =>
    formatChatListTime(date.getTime() / 1000),
  );
  expect(list).toEqual(["00:10", "Sat", formatShortDate(at(2026, 1, 21))]);
});

test("knows yesterday across the end of a month", () => {
  expect([isYesterday(at(2026, 1, 28, 1)), isTomorrow(at(2026, 2, 2)), isYesterday(at(2025, 1, 28))]).toEqual([
    true,
    true,
    false,
  ]);
  expect(new Date(endOfDayMinusMinute(at(2026, 1, 28, 5).getTime()))).toEqual(at(2026, 1, 28, 23, 59));
  expect(formatRelativeDateTime(at(2026, 1, 28, 9, 5))).toBe("Yesterday, 09:05");
  // The day before, but in another year: the header gives the full date instead of "yesterday".
  expect(formatDayHeader(at(2025, 11, 31), at(2026, 0, 1))).toContain("2025");
});

test("tells how far away a moment is", () => {
  // 50 seconds reach the limit of 45 and move on to minutes; 90 minutes do the same and round from
  // 1.5 to 2 hours.
  const distances = [-50 * TimeUnit.SECOND, -90 * TimeUnit.MINUTE, 3 * TimeUnit.DAY];
  const texts = distances.map(distance => formatRelativeTime(new Date(now.getTime() + distance)).toLowerCase());
  expect(texts).toEqual(["1 minute ago", "2 hours ago", "in 3 days"]);
});

test("rounds durations as a whole", () => {
  expect([125, 59.5, 0].map(formatDuration)).toEqual(["2:05", "1:00", "0:00"]);
  expect([-5, 0, 65, 3725, 36000].map(formatCallDuration)).toEqual(["00:00", "00:00", "01:05", "01:02:05", "10:00:00"]);
  // 59.5 seconds round to 60 before they are split, and the 5 seconds of the last value are
  // dropped because it has hours.
  expect([999, 59500, 3725000].map(formatShortDuration)).toEqual(["", "1 min", "1 h 2 min"]);
  expect(formatResponseTime(TimeUnit.MINUTE - 1)).toContain("60");
});

test("sizes keep to the last unit and its decimals", () => {
  expect([0, 512, 1536, 1024 ** 9].map(size => formatFileSize(size).split(" ")[0])).toEqual([
    "0",
    "512.0",
    "1.5",
    "1024.0",
  ]);
});

test("accepts dates with leading zeros only", () => {
  // The first passes in spite of its day, as the month's length is not checked; the last fails
  // because years must begin with 19 or 20.
  expect([" 31.02.2020 ", "1.02.2020", "01.13.2020", "01.01.2100"].map(isValidDottedDate)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
