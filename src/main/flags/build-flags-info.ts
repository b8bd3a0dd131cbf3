/*
 * Collects feature flags from several sources and hands them on in layers, each split into dynamic
 * and static ones. The command line is read here, while the settings' flags and the experiments'
 * answer come from the caller.
 */
import parse from "yargs-parser";
import { isTeamEdition } from "#main/edition.ts";
import { mainLog } from "#main/log.ts";
import { flagsFromParams } from "#shared/flags/experiment-registry.ts";
import { splitFlags } from "#shared/flags/flags.ts";
import type { FlagsInfo, FlagValues } from "#shared/page-parameters.ts";
import { defaultFlags } from "./default-flags.ts";

export interface ExperimentsAnswer {
  flags?: unknown;
  testIds?: unknown;
}

const jsonHint =
  "Аргумент flags должен быть в формате JSON, а 0 и 1 - строки. Например " +
  JSON.stringify({ makeItBestMessenger: "1" });

/**
 * Wrong JSON is logged with a hint and counts as no flags, so a typing error does not stop the
 * start.
 */
function commandLineFlags(): FlagValues {
  try {
    const { flags = "{}" } = parse(process.argv, { string: ["flags"] });
    const given: unknown = JSON.parse(flags);
    // typeof null is "object" too, hence the second check.
    if (typeof given !== "object" || given === null) throw new Error("The flags are no object");
    return given as FlagValues;
  } catch (error) {
    mainLog.error(error);
    mainLog.error(jsonHint);
    return {};
  }
}

/** Joins the built-in flags, the settings file's, the experiments and the command line's. */
export function buildFlagsInfo(settingsFlags: FlagValues | undefined, answer: ExperimentsAnswer | null): FlagsInfo {
  const edition: FlagValues = isTeamEdition ? { internal: "1" } : {};
  // Later spreads win: the settings file can override both the defaults and the edition's
  // "internal".
  const all = { ...defaultFlags, ...edition, ...settingsFlags };
  const given = commandLineFlags();
  const base = splitFlags(all);
  const runtime = splitFlags(given);
  const experiments =
    answer && splitFlags(flagsFromParams(answer.flags, isTeamEdition ? "desktop-internal" : "desktop"));
  // Without an answer the experiment keys are left out altogether. oldFlags is one flat set in
  // which the command line wins; the experiments are not merged into it.
  return {
    flags: { base: base.dynamic, ...(experiments && { experiments: experiments.dynamic }), runtime: runtime.dynamic },
    staticFlags: {
      base: base.static,
      ...(experiments && { experiments: experiments.static }),
      runtime: runtime.static,
    },
    oldFlags: { ...all, ...given },
    ...(answer && { rawExpsResponse: answer }),
  };
}
