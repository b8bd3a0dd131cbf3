import { i18n } from "#shared/i18n/i18n.ts";
import { isSameDayWithin24h } from "#www/foundations/dates/compare-dates.ts";
import { formatDayMonth, formatTimeNoLeadingZero } from "#www/foundations/dates/format-date.ts";

export const gapTypes: ReadonlySet<string> = new Set([
  "absence",
  "trip",
  "conference_trip",
  "conference",
  "learning",
  "vacation",
  "paid_day_off",
  "illness",
  "maternity",
  "duty",
  "remote_work",
  "office_work",
]);

/** An absence in a colleague's calendar. */
export interface UserGap {
  date_from: string;
  date_to: string;
  full_day: boolean;
  workflow: string;
  work_in_absence?: boolean;
}

export const getAbsenceWorkflow = (gap: UserGap): string => (gapTypes.has(gap.workflow) ? gap.workflow : "absence");

/** Times of partial days are written in UTC, days without time are meant as they stand. */
function readGapDate(text: string, isUtc: boolean): Date {
  const [year = 1970, month = 1, day = 1, ...time] = (text.match(/\d+/g) ?? []).map(Number);
  const [hours = 0, minutes = 0, seconds = 0, ms = 0] = time;
  return isUtc
    ? new Date(Date.UTC(year, month - 1, day, hours, minutes, seconds, ms))
    : new Date(year, month - 1, day, hours, minutes, seconds, ms);
}

export function getAbsenceText(gap: UserGap): string {
  const workflow = getAbsenceWorkflow(gap);
  const start = readGapDate(gap.date_from, !gap.full_day);
  // A full day ends at the next midnight; the last one shown is the day before.
  const end = new Date(readGapDate(gap.date_to, !gap.full_day).getTime() - (gap.full_day ? 1 : 0));
  const isToday = isSameDayWithin24h(start, end) && start.toDateString() === new Date().toDateString();
  const key = `chat.gap.${workflow}`;
  if (isToday && gap.full_day) {
    return i18n(`${key}.today_full`);
  }
  if (isToday && (workflow === "absence" || workflow === "learning")) {
    return i18n(`${key}.today`, { from: formatTimeNoLeadingZero(start), to: formatTimeNoLeadingZero(end) });
  }
  const format = (date: Date) =>
    gap.full_day ? formatDayMonth(date) : `${formatDayMonth(date)} ${formatTimeNoLeadingZero(date)}`;
  return i18n(`${key}.date`, { from: format(start), to: format(end) });
}

/** Colour of the ring around an absent colleague's avatar; "" while they can be reached. */
export function getAbsenceOutlineColor(gaps: readonly UserGap[] = []): string {
  const gap = gaps.find(
    ({ workflow, work_in_absence }) =>
      workflow !== "remote_work" && workflow !== "office_work" && (!work_in_absence || workflow === "duty"),
  );
  return gap ? `var(--ui-avatar-outline-${getAbsenceWorkflow(gap).replaceAll("_", "-")}-bg)` : "";
}
