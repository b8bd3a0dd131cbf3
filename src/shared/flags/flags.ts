import { staticFlagNames } from "./static-flag-names.ts";

export type FlagValue = string | number | boolean | null | undefined;
export type FlagMap = Record<string, FlagValue>;

/** A runtime value wins over an experiment, an experiment over a built-in value. */
export interface FlagsRecord {
  base: FlagMap;
  experiments?: FlagMap | undefined;
  runtime: FlagMap;
}

export const getFlagValue = ({ base, experiments, runtime }: FlagsRecord, name: string): FlagValue =>
  runtime[name] ?? experiments?.[name] ?? base[name];

/** Static flags stay for the life of a page; the others live in the store. */
export function splitFlags(source: unknown): { dynamic: FlagMap; static: FlagMap } {
  const split = { dynamic: {} as FlagMap, static: {} as FlagMap };
  if (typeof source !== "object" || source === null) return split;
  for (const [name, value] of Object.entries(source)) {
    split[staticFlagNames.has(name) ? "static" : "dynamic"][name] = value;
  }
  return split;
}

/** Most flags are tested for truth, and the text "0" would pass. */
export const readFlagValue = (value: FlagValue): FlagValue => (value === "0" ? false : value);
