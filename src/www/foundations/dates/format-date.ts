/*
 * Turns dates into texts in local time, partly from plain padded numbers and partly from catalogue
 * templates filled through `i18n`. Month and weekday names are picked by the index that `Date`
 * gives, so their lists must start with January and Sunday. The texts for chats choose between
 * time, weekday and date by how far the day lies back.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isOlderThanWeek, isSameDayWithin24h, isToday, isYesterday, startOfToday } from "./compare-dates.ts";
import { TimeUnit } from "./time-unit.ts";

/** Texts of a list stand in one catalogue text, joined by an underscore. */
const pickName = (key: string, index: number): string => i18n(key).split("_")[index] ?? "";

/**
 * Pads but does not cut: 5 becomes "05", while 2026 stays "2026".
 */
export const twoDigits = (value: number): string => String(value).padStart(2, "0");

export const formatTime = (date: Date): string => `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;

/**
 * Takes away one zero: "09:05" becomes "9:05" and "00:10" becomes "0:10".
 */
export const formatTimeNoLeadingZero = (date: Date): string => formatTime(date).replace(/^0/, "");

export const formatTimeFromSeconds = (seconds: number): string => formatTime(new Date(seconds * 1000));

export const formatDayMonth = (date: Date): string =>
  `${date.getDate()} ${pickName("datetime.month_names", date.getMonth())}`;

export const getWeekdayName = (date: Date, inSentence = false): string =>
  pickName(inSentence ? "datetime.day_names" : "datetime.day_names_standalone", date.getDay());

export const getWeekdayShortName = (date: Date): string => pickName("datetime.day_names_min", date.getDay());

export const formatShortDate = (date: Date, padDay = false): string =>
  i18n("datetime.date_short", {
    d: padDay ? twoDigits(date.getDate()) : date.getDate(),
    m: twoDigits(date.getMonth() + 1),
    y: twoDigits(date.getFullYear() % 100),
  });

export const formatShortDateFullYear = (date: Date): string =>
  i18n("datetime.date_short", {
    d: twoDigits(date.getDate()),
    m: twoDigits(date.getMonth() + 1),
    y: date.getFullYear(),
  });

export const formatLongDate = (date: Date): string =>
  i18n("datetime.date_long", {
    d: date.getDate(),
    m: pickName("datetime.month_names", date.getMonth()),
    y: date.getFullYear(),
  });

export const formatDateTimeSeconds = (date: Date): string =>
  `${formatShortDateFullYear(date)} ${formatTime(date)}:${twoDigits(date.getSeconds())}`;

/**
 * Noon on 1 March 2026 gives "2026-03-01-12-00-00", so names of equal separator sort by time.
 */
export const formatTimestampForFileName = (date = new Date(), separator = "-"): string =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes(), date.getSeconds()]
    .map(twoDigits)
    .join(separator);

/**
 * "09:30" gives 32400 + 1800 = 34200. Missing minutes count as 0, and a part that is not a number
 * makes the result NaN.
 */
export function timeOfDayToSeconds(text: string): number {
  const [hours = 0, minutes = 0] = text.split(":").map(Number);
  return 3600 * hours + 60 * minutes;
}

export function formatRelativeDateTime(date: Date): string {
  const time = formatTime(date);
  if (isToday(date)) return `${i18n("common.today")}, ${time}`;
  if (isYesterday(date)) return `${i18n("common.yesterday")}, ${time}`;
  const day = `${date.getDate()} ${pickName("datetime.short_month_names", date.getMonth())}`;
  const year = date.getFullYear();
  return year === new Date().getFullYear() ? `${day}, ${time}` : `${day} ${year}, ${time}`;
}

/** The time of today's messages, the weekday of last week's, the date of older ones. */
export function formatChatListTime(seconds: number): string {
  const date = new Date(seconds * 1000);
  const today = startOfToday();
  // `today` is midnight, so 23:50 of last night is just ten minutes away; its different day number
  // sends it on to the weekday.
  if (isSameDayWithin24h(date, today)) return formatTime(date);
  return isOlderThanWeek(today, date) ? formatShortDate(date) : getWeekdayShortName(date);
}

export interface DayHeaderOptions {
  droptoday?: boolean;
}

/**
 * Expects `now` at the start of its day: measured from noon, 10:00 of the same day would be about
 * -0.08 days and count as yesterday.
 */
export function formatDayHeader(date: Date, now: Date, { droptoday = false }: DayHeaderOptions = {}): string {
  // Comes before the test for yesterday, so on 1 January the day before is shown with its year.
  if (date.getFullYear() < now.getFullYear()) return formatLongDate(date);
  const days = (date.getTime() - now.getTime()) / TimeUnit.DAY;
  if (days >= -1 && days < 0) return i18n("common.yesterday");
  if (days >= 0 && days < 1) return droptoday ? "" : i18n("common.today");
  return date.getFullYear() === now.getFullYear() ? formatDayMonth(date) : formatLongDate(date);
}
