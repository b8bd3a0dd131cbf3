/**
 * Local messages end in 999 microseconds, re-timed ones in 998; the backend never uses either.
 * Ask a record's version first where there is a record.
 */
export const isLocalTimestamp = (timestamp: number): boolean => timestamp % 1000 >= 998;

/** The time of a new local message: now, yet always after the chat's last message when the clock lags. */
export function makeLocalTimestamp(nowMs: number, lastTimestamp = 0): number {
  const timestamp = nowMs * 1000 + 999;
  return lastTimestamp >= timestamp ? Math.floor((lastTimestamp + 1000) / 1000) * 1000 + 999 : timestamp;
}
