/** Status of the one-to-one call. */
export const CallStatus = {
  INITED: 0,
  STARTED: 1,
  RINGING: 2,
  CONNECTING: 3,
  CONNECTED: 4,
  ENDED: 5,
  DECLINED: 6,
  ERROR: 7,
  FAILED: 8,
  NOT_ALLOWED: 9,
} as const;
/**
 * The union of the numbers 0 to 9, so a plain 4 type-checks as CONNECTED.
 */
export type CallStatus = (typeof CallStatus)[keyof typeof CallStatus];
