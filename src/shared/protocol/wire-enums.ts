/**
 * Numbers and names that stand for fixed choices in the protocol. Each object of constants has a
 * type of the same name beside it, the union of its values, so one import serves both as value and
 * as type. `as const` keeps the literal numbers; without it the union would widen to `number`.
 * Many sets give 0 a meaning of its own, so a missing field must be told from 0 by comparing with
 * undefined, not by truthiness.
 */
export const UserAction = { LEAVE: 0, ENTER: 1, ENTER_BY_LINK: 2 } as const;
/**
 * Comes out as 0 | 1 | 2: `keyof typeof` gives the names, and indexing with them gives their
 * values. The other sets of constants below derive their types in the same way.
 */
export type UserAction = (typeof UserAction)[keyof typeof UserAction];

export const ReportReason = { SPAM: 0, INAPPROPRIATE_CONTENT: 1, FOS: 2 } as const;
export type ReportReason = (typeof ReportReason)[keyof typeof ReportReason];

export const ModerationAction = { KEEP: 0, HIDE: 1, DELETE: 2 } as const;
export type ModerationAction = (typeof ModerationAction)[keyof typeof ModerationAction];

export const PollVoteAction = { VOTE_SET: 0, VOTE_REMOVE: 1 } as const;
export type PollVoteAction = (typeof PollVoteAction)[keyof typeof PollVoteAction];

export const MeetingStatus = { CREATED: 0, ACTIVE: 1, ENDED: 2 } as const;
export type MeetingStatus = (typeof MeetingStatus)[keyof typeof MeetingStatus];

export const RingingEndReason = {
  ACCEPTED: 0,
  DECLINED: 1,
  ALREADY_ON_THIS_MEETING: 2,
  TIMEOUT: 3,
  BUSY: 4,
} as const;
export type RingingEndReason = (typeof RingingEndReason)[keyof typeof RingingEndReason];

export const UserAvailability = { DEFAULT: 0, AWAY: 1, BUSY: 2, DO_NOT_DISTURB: 3 } as const;
export type UserAvailability = (typeof UserAvailability)[keyof typeof UserAvailability];

export const UserNotificationMode = { DEFAULT: 0, DISABLED: 1 } as const;
export type UserNotificationMode = (typeof UserNotificationMode)[keyof typeof UserNotificationMode];

/** What a request for reactions and reads returns. */
export const CountersFilter = { ONLY_REACTIONS: 0, ONLY_READ_TIMESTAMPS: 1, ALL: 2 } as const;
export type CountersFilter = (typeof CountersFilter)[keyof typeof CountersFilter];

export const NotificationBehaviour = { DEFAULT: 0, SILENT: 1, IGNORE_MUTES: 2, MUTED: 3 } as const;
export type NotificationBehaviour = (typeof NotificationBehaviour)[keyof typeof NotificationBehaviour];

/** Application state sent with a presence heartbeat. */
export const HeartbeatAppState = { UNKNOWN: 0, BACKGROUND: 1, FOREGROUND: 2 } as const;
export type HeartbeatAppState = (typeof HeartbeatAppState)[keyof typeof HeartbeatAppState];

export const CallMediaType = { VIDEO: 0, AUDIO: 1 } as const;
export type CallMediaType = (typeof CallMediaType)[keyof typeof CallMediaType];

/** Where an uploaded file is stored: the service's own storage or the user's cloud disk. */
export const FileSource = { STOVRA: 0, DISK: 1 } as const;
/**
 * `WireFileInfo` carries this number as `Source`. A truthiness test would treat `STOVRA`, which is
 * 0, like a missing source.
 */
export type FileSource = (typeof FileSource)[keyof typeof FileSource];

export const AccountCategory = {
  ACCOUNT_CATEGORY_UNKNOWN: 0,
  ACCOUNT_CATEGORY_INDIVIDUAL: 1,
  ACCOUNT_CATEGORY_DOMAIN: 2,
} as const;
export type AccountCategory = (typeof AccountCategory)[keyof typeof AccountCategory];

/** Who may see or do something, in the privacy settings. */
export const PrivacyBucketValue = { EVERYBODY: 0, CONTACTS: 1, NOBODY: 2 } as const;
export type PrivacyBucketValue = (typeof PrivacyBucketValue)[keyof typeof PrivacyBucketValue];

export const TranslationStatus = { PENDING: 0, DONE: 1 } as const;
export type TranslationStatus = (typeof TranslationStatus)[keyof typeof TranslationStatus];

/** "L" anonymous, "Lu" registration to be completed, "U" registered. */
export type RegistrationStatus = "L" | "Lu" | "U";

/** Role names in the order of their numbers. */
export const chatRoleNames = ["subscriber", "member", "admin", "gone"] as const;
/**
 * Indexing the tuple by `number` gives the union of its names. The position is the role's number,
 * so `chatRoleNames[2]` is "admin"; putting a name in the middle would shift the numbers of those
 * after it.
 */
export type ChatRoleName = (typeof chatRoleNames)[number];
