/*
 * Defines the durations on offer for a status, in the order of the menu. Titles are functions, so
 * they are translated when the menu renders and not when the module loads.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { endOfDayMinusMinute } from "#www/foundations/dates/compare-dates.ts";

const minute = 60_000;
const hour = 60 * minute;

interface StatusDuration {
  key: string;
  getTitle: () => string;
  /** Of a status that begins now; without it the status lasts. */
  getEnd?: (now: number) => number;
}

/**
 * The counted text, such as the one for 30 minutes, becomes the value inside the outer text.
 */
const forTime = (unit: "minutes" | "hours", count: number) =>
  i18n("datetime.for", { value: i18n(`datetime.${unit}`, undefined, count) });

/**
 * Ends are in milliseconds: half an hour adds 1,800,000 to now.
 */
export const statusDurations: readonly StatusDuration[] = [
  { key: "half_hour", getTitle: () => forTime("minutes", 30), getEnd: now => now + 30 * minute },
  { key: "hour", getTitle: () => forTime("hours", 1), getEnd: now => now + hour },
  { key: "four_hours", getTitle: () => forTime("hours", 4), getEnd: now => now + 4 * hour },
  {
    key: "until_midnight",
    getTitle: () => i18n("user_statuses.duration_menu.until_midnight"),
    getEnd: endOfDayMinusMinute,
  },
  { key: "timeless", getTitle: () => i18n("user_statuses.duration_menu.timeless") },
];
