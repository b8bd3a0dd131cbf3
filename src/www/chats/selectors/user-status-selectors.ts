/*
 * Gives the emoji, title and end time of a user's status. All three start from
 * getActiveUserStatus, so with statuses switched off or a plain default status there is no emoji
 * and no end, and the title is that of the default availability.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isUserStatusesEnabled } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import type { RootState } from "#www/state/types.ts";

/** A status that says more than that the user is there. */
export function getActiveUserStatus(state: RootState, guid: string | undefined): UserStatusRecord | undefined {
  const status = guid && isUserStatusesEnabled(state) ? state.userStatuses.get(guid) : undefined;
  return status && (status.customStatus || status.availability !== "default") ? status : undefined;
}

export const getUserStatusEmoji = (state: RootState, guid: string | undefined): string | undefined =>
  getActiveUserStatus(state, guid)?.customStatus?.emoji;

export function getUserStatusTitle(state: RootState, guid: string | undefined): string {
  const { customStatus, availability = "default" } = getActiveUserStatus(state, guid) ?? {};
  // The text for the current locale comes first, then the general text, then the title of the
  // availability. An empty localized text skips `text` and goes straight to the availability.
  const custom = customStatus?.localizations?.[i18n.locale() ?? ""] ?? customStatus?.text;
  return custom || i18n(`user_statuses.${availability}.title`);
}

export const isUserStatusDurationEnabled = (state: RootState): boolean =>
  isUserStatusesEnabled(state) && Boolean(getExperimentFlag(state, "enableUserStatusesDuration", false));

/** In milliseconds; nothing for a status that lasts. */
export function getUserStatusEnd(state: RootState, guid: string | undefined): number | undefined {
  const { duration = 0, timestamp = 0 } = getActiveUserStatus(state, guid) ?? {};
  // The timestamp is in microseconds and the duration in milliseconds: 5,000,000 and 60,000 give
  // 5,000 + 60,000 = 65,000.
  return duration > 0 ? Math.round(timestamp / 1000) + duration : undefined;
}
