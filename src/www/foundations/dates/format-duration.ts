/*
 * Turns lengths of time into texts, some with units from the catalogue and some as clock digits.
 * Apart from the response times, which choose the unit before rounding, the lengths are rounded to
 * whole seconds or whole units first and split or judged afterwards.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { twoDigits } from "./format-date.ts";
import { TimeUnit } from "./time-unit.ts";

/**
 * The bounds apply to the exact value, so 59999 ms reads as 60 seconds and not as one minute. From
 * a week on the text has no number of its own.
 */
export function formatResponseTime(ms: number): string {
  if (ms < TimeUnit.MINUTE) return i18n("datetime.response_seconds", null, Math.round(ms / TimeUnit.SECOND));
  if (ms < TimeUnit.HOUR) return i18n("datetime.response_minutes", null, Math.round(ms / TimeUnit.MINUTE));
  if (ms < TimeUnit.DAY) return i18n("datetime.response_hours", null, Math.round(ms / TimeUnit.HOUR));
  if (ms < TimeUnit.WEEK) return i18n("datetime.response_days", null, Math.round(ms / TimeUnit.DAY));
  return i18n("datetime.response_many", null, 0);
}

export const formatResponseTimeFromSeconds = (seconds: number): string => formatResponseTime(seconds * 1000);

/** "1 h 2 min": the two largest units that are not zero; no seconds from one hour on. */
export function formatShortDuration(ms: number): string {
  if (ms < TimeUnit.SECOND) return "";
  const total = Math.round(ms / 1000);
  const minutes = Math.floor(total / 60);
  const hours = Math.floor(minutes / 60);
  // A zero part gives an empty list and vanishes: 3600 seconds become hours alone, without "0
  // min".
  const part = (value: number, key: string) => (value > 0 ? [`${value} ${i18n(key)}`] : []);
  const small =
    hours > 0
      ? [...part(hours, "datetime.hoursShort"), ...part(minutes % 60, "datetime.minutesShort")]
      : [...part(minutes, "datetime.minutesShort"), ...part(total % 60, "datetime.secondsShort")];
  return small.join(" ");
}

/**
 * Must run from small to large, because the first unit whose rounded count is below its `limit`
 * wins. 24 hours are over the limit of 22 and become 1 day.
 */
const relativeUnits = [
  { key: "datetime.seconds", size: TimeUnit.SECOND, limit: 45 },
  { key: "datetime.minutes", size: TimeUnit.MINUTE, limit: 45 },
  { key: "datetime.hours", size: TimeUnit.HOUR, limit: 22 },
  { key: "datetime.days", size: TimeUnit.DAY, limit: 26 },
  { key: "datetime.months", size: TimeUnit.MONTH, limit: 11 },
  { key: "datetime.years", size: TimeUnit.YEAR, limit: Number.POSITIVE_INFINITY },
];

export function formatRelativeTime(date: Date): string {
  const distance = date.getTime() - Date.now();
  for (const { key, size, limit } of relativeUnits) {
    const count = Math.round(Math.abs(distance) / size);
    // Below half a second the count is 0 in all units, and the loop ends in "now".
    if (count === 0 || count >= limit) continue;
    const text = i18n(key, null, count);
    return distance < 0 ? `${text} ${i18n("datetime.ago")}` : `${i18n("datetime.in")} ${text}`;
  }
  return i18n("datetime.now");
}

export const formatDateAsWords = (ms: number): string => formatRelativeTime(new Date(ms));

/** 2:05. Rounded up as a whole, so that 59.5 seconds are 1:00. */
export function formatDuration(seconds: number): string {
  const total = Math.ceil(seconds);
  return `${Math.floor(total / 60)}:${twoDigits(total % 60)}`;
}

/** 01:05, with hours from one hour on. */
export function formatCallDuration(seconds: number): string {
  const total = Math.max(0, Math.floor(seconds));
  const hours = Math.floor(total / 3600);
  // Minutes wrap at 60, hours do not: 3725 gives 1, 2 and 5, and 36000 gives 10 hours.
  const parts = [Math.floor(total / 60) % 60, total % 60];
  return (hours > 0 ? [hours, ...parts] : parts).map(twoDigits).join(":");
}
