/**
 * Brings the read positions of several record kinds into one form, then merges or compares them.
 * Both the merge and the comparison normalise their inputs first, so callers may mix record kinds
 * freely. The version outranks the other two values: sequence number and timestamp are weighed
 * against each other only within one version. A value that is absent from a matched record counts
 * as 0.
 */
export interface SeenState {
  lastSeenByMeVersion: number;
  lastSeenByMeSeqNo: number;
  lastSeenByMeTsMcs: number;
}

export const emptySeenState: SeenState = { lastSeenByMeVersion: 0, lastSeenByMeSeqNo: 0, lastSeenByMeTsMcs: 0 };

/** [version, sequence number, timestamp] of each record that carries a read position; the first that fits counts. */
const shapes = [
  ["last_seen_by_me_version", "last_seen_by_me_seqno", "last_seen_by_me_timestamp"],
  ["lastSeenByMeVersion", "lastSeenByMeSeqNo", "lastSeenByMeTsMcs"],
  ["lastSeenByMeThreadMessageVersion", "lastSeenByMeThreadMessageSeqNo", "lastSeenByMeThreadMessageTimestamp"],
  ["version", "seqno", "timestamp"],
] as const;

/** Any record with a read position: conversation, thread counters, seen marker or a normalised state. */
export type SeenSource = Partial<Record<(typeof shapes)[number][number], number | undefined>>;

export function normalizeSeenState(source: SeenSource): SeenState {
  for (const [version, seqNo, timestamp] of shapes) {
    // A version alone does not select a shape; a sequence number or timestamp must be there, and 0
    // is enough.
    if (source[seqNo] !== undefined || source[timestamp] !== undefined) {
      return {
        lastSeenByMeVersion: source[version] ?? 0,
        lastSeenByMeSeqNo: source[seqNo] ?? 0,
        lastSeenByMeTsMcs: source[timestamp] ?? 0,
      };
    }
  }
  return emptySeenState;
}

export function mergeSeenStates(a: SeenSource | undefined, b: SeenSource | undefined): SeenState {
  if (!a || !b) {
    // With one side missing the other is normalised and returned; with both missing the result is
    // the empty state.
    return normalizeSeenState(a ?? b ?? {});
  }
  const first = normalizeSeenState(a);
  const second = normalizeSeenState(b);
  // Across versions nothing is mixed: the higher version is returned whole, even if its numbers
  // are smaller.
  if (first.lastSeenByMeVersion !== second.lastSeenByMeVersion) {
    return first.lastSeenByMeVersion > second.lastSeenByMeVersion ? first : second;
  }
  return {
    lastSeenByMeVersion: first.lastSeenByMeVersion,
    lastSeenByMeSeqNo: Math.max(first.lastSeenByMeSeqNo, second.lastSeenByMeSeqNo),
    lastSeenByMeTsMcs: Math.max(first.lastSeenByMeTsMcs, second.lastSeenByMeTsMcs),
  };
}

export function isNewerSeenState(current: SeenSource | undefined, incoming: SeenSource | undefined): boolean {
  if (!current) {
    // Without a current state the answer is true, even when nothing is incoming, so this test must
    // stay ahead of the next one.
    return true;
  }
  if (!incoming) {
    return false;
  }
  const before = normalizeSeenState(current);
  const after = normalizeSeenState(incoming);
  // An incoming version of 0, or none, is read as the current version, leaving the other two
  // values to decide.
  const version = after.lastSeenByMeVersion || before.lastSeenByMeVersion;
  if (version !== before.lastSeenByMeVersion) {
    return version > before.lastSeenByMeVersion;
  }
  // One larger value suffices, even if the other is smaller; equal states are not newer.
  return after.lastSeenByMeSeqNo > before.lastSeenByMeSeqNo || after.lastSeenByMeTsMcs > before.lastSeenByMeTsMcs;
}
