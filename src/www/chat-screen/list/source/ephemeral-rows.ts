import type { Map as ImmutableMap } from "immutable";

/** Messages that only this user sees stand after the one they were sent behind, if that has a row. */
export function insertEphemeralRows(
  timestamps: readonly number[],
  ephemeralMessages: ImmutableMap<number, readonly number[]>,
): readonly number[] {
  if (ephemeralMessages.isEmpty()) return timestamps;
  const ephemeral = new Set(ephemeralMessages.valueSeq().flatten(true));
  return timestamps
    .filter(timestamp => !ephemeral.has(timestamp))
    .flatMap(timestamp => [timestamp, ...(ephemeralMessages.get(timestamp) ?? [])]);
}
