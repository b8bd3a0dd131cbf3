import type { FlagsRecord, FlagValues } from "#shared/page-parameters.ts";
import { staticFlagNames } from "./static-flag-names.ts";

/** A runtime value wins over an experiment, an experiment over a built-in value. */
export const getFlagValue = ({ base, experiments, runtime }: FlagsRecord, name: string): string | undefined =>
  runtime[name] ?? experiments?.[name] ?? base[name];

/** Static flags stay for the life of a page; the others live in the store. */
export function splitFlags(source: unknown): { dynamic: FlagValues; static: FlagValues } {
  const split = { dynamic: {} as FlagValues, static: {} as FlagValues };
  if (typeof source !== "object" || source === null) return split;
  for (const [name, value] of Object.entries(source)) {
    split[staticFlagNames.has(name) ? "static" : "dynamic"][name] = value;
  }
  return split;
}

/** Most flags are tested for truth, and the text "0" would pass. */
export const readFlagValue = (value: string | undefined): string | false | undefined => (value === "0" ? false : value);
