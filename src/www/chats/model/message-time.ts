import { isSameDayWithin24h, isToday, isYesterday, startOfToday } from "#www/foundations/dates/compare-dates.ts";
import {
  formatChatListTime,
  formatDayHeader,
  formatLongDate,
  formatTime,
  getWeekdayName,
} from "#www/foundations/dates/format-date.ts";

/** Message times are in microseconds. */
const toDate = (timestamp: number) => new Date(timestamp / 1000);

/** The time of day; with `dateWhenOld` the day instead, for messages of other days. */
export const formatMessageTime = (timestamp: number, dateWhenOld = false): string =>
  dateWhenOld ? formatChatListTime(timestamp / 1e6) : formatTime(toDate(timestamp));

export interface MessageDateOptions {
  /** The date itself, also for today. */
  full?: boolean | undefined;
  /** The time of day after it. */
  hours?: boolean | undefined;
  /** Words stand before it. */
  inSentence?: boolean | undefined;
}

const capitalize = (text: string) => text.charAt(0).toLocaleUpperCase() + text.slice(1);

/** The day of a message as it heads its messages. */
export function formatMessageDate(timestamp: number, { full, hours, inSentence }: MessageDateOptions = {}): string {
  const date = toDate(timestamp);
  const day = formatDayHeader(date, startOfToday());
  const isNear = isToday(date) || isYesterday(date);
  const isThisYear = date.getFullYear() === new Date().getFullYear();
  const weekday = inSentence ? getWeekdayName(date) : capitalize(getWeekdayName(date));
  const nearDay = inSentence ? day.toLocaleLowerCase() : day;
  const text = full ? formatLongDate(date) : isNear ? nearDay : isThisYear ? `${weekday}, ${day}` : day;
  return hours ? `${text}, ${formatTime(date)}` : text;
}

export interface DateDividerPlace {
  timestamp: number;
  prevTimestamp?: number | undefined;
  historyStartTs?: number | undefined;
}

/** The day that begins with a message; nothing while it goes on. */
export function getDateDivider({ timestamp, prevTimestamp = 0, historyStartTs = 0 }: DateDividerPlace) {
  const isFirst = prevTimestamp <= historyStartTs;
  const isSameDay = !isFirst && isSameDayWithin24h(toDate(timestamp), toDate(prevTimestamp));
  return isSameDay ? undefined : formatMessageDate(timestamp);
}
