import { jitter } from "#shared/random/jitter.ts";

const maxDelay = 60000;
const unstableTerm = 5000;
const spread = 0.2;

/** Milliseconds before the next try: doubled with each, longer when connections do not last. 0 means no wait. */
export function getReconnectDelay(attempt: number, unstable = false): number {
  if (attempt === 0) return 0;
  const delay = Math.min(maxDelay, 1000 * 2 ** (attempt - 1) + (unstable ? unstableTerm : 0));
  // Many clients lose one server at the same moment: they must not come back at the same moment.
  return jitter(delay, delay * spread)();
}
