import type { FlagValues } from "#shared/page-parameters.ts";
import { validators } from "#shared/validation/validators.ts";
import type { Validator } from "#shared/validation/value-validator.ts";
import { experimentFlagNames } from "./experiment-flag-names.ts";
import { staticFlagNames } from "./static-flag-names.ts";

export interface ExperimentEntry {
  validator: Validator;
  /** The pages for which the experiment may set flags. */
  enableBuilds: ReadonlySet<string>;
  flags: readonly string[];
}

const desktopPages: ReadonlySet<string> = new Set(["desktop", "desktop-internal"]);

/** Every flag that the client reads can be set by the experiment of the same name. */
export const experimentRegistry: ReadonlyMap<string, ExperimentEntry> = new Map(
  [...staticFlagNames, ...experimentFlagNames].map(name => [
    name,
    { validator: validators.is.string, enableBuilds: desktopPages, flags: [name] },
  ]),
);

export function flagsFromParams(values: unknown, page: string, registry = experimentRegistry): FlagValues {
  const flags: FlagValues = {};
  if (typeof values !== "object" || values === null) return flags;
  for (const [name, value] of Object.entries(values)) {
    const entry = registry.get(name);
    if (!entry?.enableBuilds.has(page) || !entry.validator.validate(value)) continue;
    for (const flag of entry.flags) flags[flag] = value;
  }
  return flags;
}
