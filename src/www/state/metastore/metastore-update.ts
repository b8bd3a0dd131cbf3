import type { DispatchedAction } from "#www/state/toolkit/actions.ts";
import type { RootState } from "#www/state/types.ts";
import type { MetastoreState } from "./metastore.ts";

/** Gives the state after with its own index adjusted, or the same state when nothing concerns it. */
export type MetastoreUpdater = (after: RootState, before: RootState, action: DispatchedAction) => RootState;

/** The state after is fresh from the slices and not published yet, so it is filled in place. */
export function withMetastore(state: RootState, change: Partial<MetastoreState>): RootState {
  state.metastore = { ...state.metastore, ...change };
  return state;
}

/** The members of all sets, each once; not to be changed. Often one set has them all and need not be copied. */
export function unite<Member>(...sets: ReadonlySet<Member>[]): ReadonlySet<Member> {
  const [largest = new Set<Member>(), ...others] = sets.sort((a, b) => b.size - a.size);
  let all: Set<Member> | undefined;
  for (const set of others) {
    for (const member of set) if (!largest.has(member)) all = (all ?? new Set(largest)).add(member);
  }
  return all ?? largest;
}

/** Each key whose value differs between two records. */
export function* changedKeys<Value>(
  before: Readonly<Record<string, Value | undefined>> | undefined,
  after: Readonly<Record<string, Value | undefined>> | undefined,
  isSame: (a: Value | undefined, b: Value | undefined) => boolean = Object.is,
): Generator<string> {
  if (before === after) return;
  for (const key of Object.keys(before ?? {})) {
    if (!isSame(before?.[key], after?.[key])) yield key;
  }
  for (const key of Object.keys(after ?? {})) {
    if (!before || !Object.hasOwn(before, key)) yield key;
  }
}

/** Each member that only one of two lists has. */
export function* changedMembers<Member>(
  before: readonly Member[] | undefined,
  after: readonly Member[] | undefined,
): Generator<Member> {
  if (before === after) return;
  const [old, current] = [new Set(before), new Set(after)];
  for (const member of old) if (!current.has(member)) yield member;
  for (const member of current) if (!old.has(member)) yield member;
}
