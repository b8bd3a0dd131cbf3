/*
 * Checks day names, day dividers and the grouping of neighbouring messages against a clock frozen
 * at noon on 14 June 2026. Times are built in the local zone, so the expected days do not depend
 * on where the tests run.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { canGroupMessages } from "./message-grouping.ts";
import type { MessageRecord } from "./message-record.ts";
import { formatMessageDate, formatMessageTime, getDateDivider } from "./message-time.ts";

/**
 * Takes months from 1, while Date counts them from 0, and turns milliseconds into the microseconds
 * that messages use.
 */
const at = (year: number, month: number, day: number, hour = 12, minute = 5) =>
  new Date(year, month - 1, day, hour, minute).getTime() * 1000;

beforeEach(() => {
  // The fake clock wants milliseconds, hence the division.
  vi.useFakeTimers({ now: at(2026, 6, 14) / 1000 });
});
afterEach(() => {
  vi.useRealTimers();
});

it("names the day of a message by how far it lies back", () => {
  // 23:05 of the day before is less than 24 hours back and must still be yesterday: the calendar
  // day decides, not the distance.
  const days = [at(2026, 6, 14, 0), at(2026, 6, 13, 23), at(2026, 6, 11), at(2025, 6, 11)];
  expect(days.map(day => formatMessageDate(day))).toEqual(["Today", "Yesterday", "Thursday, 11 June", "11 June 2025"]);
  expect(days.slice(1, 3).map(day => formatMessageDate(day, { inSentence: true }))).toEqual([
    "yesterday",
    "Thursday, 11 June",
  ]);
  expect(formatMessageDate(at(2026, 6, 14, 9), { full: true, hours: true })).toBe("14 June 2026, 09:05");
  expect(formatMessageTime(at(2026, 6, 14, 9))).toBe("09:05");
});

it("puts a line where a day begins, and above the first message that is left", () => {
  const timestamp = at(2026, 6, 14, 9);
  expect(getDateDivider({ timestamp, prevTimestamp: at(2026, 6, 13, 23) })).toBe("Today");
  expect(getDateDivider({ timestamp, prevTimestamp: at(2026, 6, 14, 8) })).toBeUndefined();
  // With no previous message both bounds default to 0, and 0 <= 0 makes this the first one.
  expect(getDateDivider({ timestamp })).toBe("Today");
  // The previous message lies exactly at the start of the visible history, so it counts as gone.
  expect(getDateDivider({ timestamp, prevTimestamp: 8, historyStartTs: 8 })).toBe("Today");
});

it("groups what one author writes within five minutes", () => {
  const message = (seconds: number, fields: Partial<MessageRecord> = {}): MessageRecord => ({
    chatId: "c",
    messageId: String(seconds),
    timestamp: seconds * 1e6,
    type: "plain",
    from: { guid: "anna" },
    ...fields,
  });
  const first = message(0);
  // 299,999,999 microseconds is one below the limit; 300 seconds, the first case below, already
  // falls outside because the comparison is strict.
  expect(canGroupMessages(first, message(299.999999))).toBe(true);
  const alone = [
    message(300),
    message(1, { from: { guid: "ben" } }),
    message(1, { from: { guid: "anna", custom_display_name: "Support" } }),
    message(1, { important: true }),
    message(1, { isEphemeral: true }),
    message(1, { type: "system" }),
  ];
  expect(alone.map(other => canGroupMessages(first, other))).toEqual(alone.map(() => false));
});
