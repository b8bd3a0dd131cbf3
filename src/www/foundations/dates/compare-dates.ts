/*
 * Answers questions about dates in local time and computes day bounds and weekday positions. Where
 * `now` is a parameter, callers can fix the moment of comparison.
 */
import { TimeUnit } from "./time-unit.ts";

/**
 * Both halves are needed: 23:00 and 01:00 lie close together, and the 1st of two months shares its
 * number.
 */
export const isSameDayWithin24h = (a: Date, b: Date): boolean =>
  Math.abs(a.getTime() - b.getTime()) < TimeUnit.DAY && a.getDate() === b.getDate();

export const isOlderThanWeek = (now: Date, date: Date): boolean => now.getTime() - date.getTime() > TimeUnit.WEEK;

export const isWithinWindow = (time: number, window = 0, now = Date.now()): boolean =>
  now - window <= time && time <= now;

export const isToday = (date: Date, now = new Date()): boolean => date.toDateString() === now.toDateString();

export const isYesterday = (date: Date, now = new Date()): boolean => {
  const nextDay = new Date(date);
  // `setDate` rolls over on the copy: 28 February 2026 plus one is 1 March.
  nextDay.setDate(date.getDate() + 1);
  return isToday(nextDay, now);
};

/**
 * The roles are swapped: `date` is tomorrow when `now` is its yesterday.
 */
export const isTomorrow = (date: Date, now = new Date()): boolean => isYesterday(now, date);

export const isFutureTimestamp = (timestamp: unknown): timestamp is number =>
  typeof timestamp === "number" && timestamp > Date.now();

/** DD.MM.YYYY; whether the month has that day is not asked. */
export const isValidDottedDate = (text: string): boolean =>
  /^\s*(0[1-9]|[12]\d|3[01])\.(0[1-9]|1[0-2])\.(19|20)\d\d\s*$/.test(text);

export const startOfToday = (): Date => new Date(new Date().setHours(0, 0, 0, 0));

/** 23:59 of that day. */
export const endOfDayMinusMinute = (timestamp: number): number =>
  new Date(timestamp).setHours(24, 0, 0, 0) - TimeUnit.MINUTE;

export const weekdayIndex = (n: number): number => n % 7;
export const nextWeekdayIndex = (n: number): number => (n + 1) % 7;
/**
 * Adding 6 instead of taking 1 keeps 0 from going negative: it becomes 6.
 */
export const previousWeekdayIndex = (n: number): number => (n + 6) % 7;
