import type { WireRecord } from "./wire-record.ts";

/** Status of an answered request other than `push`; a missing one means success. */
export const ResponseStatus = {
  SUCCESS: 0,
  INTERNAL_ERROR: 1,
  ACCESS_DENIED: 2,
  MISCONFIGURATION: 3,
  ENTITY_NOT_FOUND: 4,
  OVERLOAD: 5,
  UNAUTHORIZED: 6,
} as const;
export type ResponseStatus = (typeof ResponseStatus)[keyof typeof ResponseStatus];

/** Status of an answered `push`; a missing one means committed. */
export const CommitStatus = {
  UNCOMMITTED: 0,
  FULLY_COMMITTED: 1,
  CORVEX_COMMITTED: 2,
  FAILED: 3,
  NO_SUCH_CHAT: 4,
  NOT_LEADING: 5,
  FOREIGN_PARTITION: 6,
  SENDER_NOT_IN_CHAT: 7,
  DUPLICATE: 8,
  POSTPROC_COMMITTED: 9,
  DASTRO_WRITE_FAILED: 10,
  MESSAGE_NOT_FOUND: 11,
  DEQUEUED_AFTER_ERROR: 12,
  BAD_REQUEST: 13,
  FILESHARE_FAILED: 14,
  NO_PERMISSION: 15,
  CONFLICT: 16,
  NO_SUCH_USER: 17,
  THROTTLED: 18,
  BANNED: 19,
  BLACKLISTED: 20,
  NOT_FOUND: 21,
  SPAM_DETECTED: 22,
  RATE_LIMIT_EXCEEDED: 23,
  BLOCKED_BY_PRIVACY_SETTINGS: 24,
  PUSH_UNAUTHORIZED: 25,
} as const;
export type CommitStatus = (typeof CommitStatus)[keyof typeof CommitStatus];

export type WireErrorInfo = WireRecord<{
  Message: string;
  /** Seconds. */
  RetryAfter: number;
}>;

/** What every answer may carry beside its own fields. */
export type WireAnswer = WireRecord<{
  Status: number;
  Details: string;
  RequestId: string;
  ErrorInfo: WireErrorInfo;
  ErrorInfos: WireErrorInfo[];
}>;
