/*
 * Converts a user's status between the wire form and the model, in both directions. The two tables
 * map availability, one for each direction, and the notification mode is reduced to silent or
 * default. Durations differ by a factor of 1000 between the two forms, so both functions must
 * scale them alike.
 */
import { UserAvailability, UserNotificationMode } from "#shared/protocol/wire-enums.ts";
import type { WireUserStatus } from "#shared/protocol/wire-user.ts";
import { Availability, StatusNotificationMode, type UserStatusRecord } from "#www/chats/model/user-record.ts";
import { omitAbsent } from "./omit-absent.ts";

/**
 * DEFAULT has no entry: deserializeUserStatus falls back to it for numbers not found here, so an
 * unknown availability reads as DEFAULT.
 */
const availabilities: Readonly<Record<number, Availability>> = {
  [UserAvailability.AWAY]: Availability.AWAY,
  [UserAvailability.BUSY]: Availability.BUSY,
  [UserAvailability.DO_NOT_DISTURB]: Availability.DO_NOT_DISTURB,
};

/**
 * Unlike the table above, this one lists DEFAULT, because the lookup in serializeUserStatus has no
 * fallback.
 */
const toWireAvailability = {
  [Availability.DEFAULT]: UserAvailability.DEFAULT,
  [Availability.AWAY]: UserAvailability.AWAY,
  [Availability.BUSY]: UserAvailability.BUSY,
  [Availability.DO_NOT_DISTURB]: UserAvailability.DO_NOT_DISTURB,
};

export function serializeUserStatus({
  availability,
  notificationMode,
  duration,
  customStatus: custom,
}: UserStatusRecord): WireUserStatus {
  const isSilent = notificationMode === StatusNotificationMode.DISABLED;
  // Rounding up keeps a short positive duration from becoming 0: 400 gives 1, and 1500 gives 2.
  // The record's guid and times are not sent.
  return {
    Availability: toWireAvailability[availability],
    NotificationMode: isSilent ? UserNotificationMode.DISABLED : UserNotificationMode.DEFAULT,
    Duration: Math.ceil(duration / 1000),
    CustomStatus: custom && {
      Emoji: custom.emoji,
      Text: custom.text,
      Localizations: custom.localizations,
      IconName: custom.iconName,
    },
  };
}

const readCustomStatus = (status: WireUserStatus["CustomStatus"]): UserStatusRecord["customStatus"] =>
  status &&
  omitAbsent({
    emoji: status.Emoji,
    text: status.Text,
    localizations: status.Localizations,
    iconName: status.IconName,
  });

/** `timestamp` and `serverTime` in microseconds. */
export function deserializeUserStatus(
  guid: string,
  timestamp: number,
  status: WireUserStatus,
  serverTime?: number,
): UserStatusRecord {
  const isSilent = status.NotificationMode === UserNotificationMode.DISABLED;
  // A wire duration of 90 becomes 90000, and a missing one 0. `timestamp` stays in microseconds
  // while serverCurrentTime is cut down to milliseconds, 1700000500 giving 1700000, so the two
  // can't be compared without scaling.
  return omitAbsent<UserStatusRecord>({
    guid,
    availability: availabilities[status.Availability ?? 0] ?? Availability.DEFAULT,
    notificationMode: isSilent ? StatusNotificationMode.DISABLED : StatusNotificationMode.DEFAULT,
    timestamp,
    duration: (status.Duration ?? 0) * 1000,
    customStatus: readCustomStatus(status.CustomStatus),
    serverCurrentTime: serverTime === undefined ? undefined : Math.floor(serverTime / 1000),
  });
}
