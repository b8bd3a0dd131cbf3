/*
 * Reactions are on only when the experiment flag and the config both allow them.
 */
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";

export const areReactionsEnabled = (state: RootState): boolean =>
  !!getExperimentFlag(state, "reactions", false) && !!state.config.reactions_enabled;
