import { getFlagValue, readFlagValue } from "#shared/flags/flags.ts";
import type { FlagsRecord } from "#shared/page-parameters.ts";

/** The part of the store that holds experiment flags: they may change while the page runs. */
export interface FlagsHolder {
  flags: FlagsRecord;
}

export const getRawExperimentFlag = ({ flags }: FlagsHolder, name: string): string | undefined =>
  getFlagValue(flags, name);

/** An "0" reads as false. */
export function getExperimentFlag(state: FlagsHolder, name: string): string | false | undefined;
export function getExperimentFlag<Fallback>(
  state: FlagsHolder,
  name: string,
  fallback: Fallback,
): string | false | Fallback;
export function getExperimentFlag(state: FlagsHolder, name: string, fallback?: unknown) {
  return readFlagValue(getRawExperimentFlag(state, name)) ?? fallback;
}

/** Lists stand in one text; the same text gives the same set, so that selectors keep their results. */
function makeListReader<T>(readPieces: (pieces: string[]) => T[]) {
  const empty: ReadonlySet<T> = new Set();
  const known = new Map<string, ReadonlySet<T>>();
  return (state: FlagsHolder, name: string): ReadonlySet<T> => {
    const text = getRawExperimentFlag(state, name);
    if (!text || typeof text !== "string") return empty;
    const list = known.get(text) ?? new Set(readPieces(text.split(/,\s*/)));
    known.set(text, list);
    return list;
  };
}

export const getFlagStringSet = makeListReader(pieces => pieces);

export const getFlagIntSet = makeListReader(pieces =>
  pieces.map(piece => Number.parseInt(piece, 10)).filter(value => !Number.isNaN(value)),
);
