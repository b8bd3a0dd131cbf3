/*
 * Starts from the flags given with the page, or from empty base and runtime groups if there are
 * none. applyExperiments replaces the experiments as a whole and leaves the other groups as they
 * are.
 */
import type { FlagsRecord, FlagValues } from "#shared/page-parameters.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export type FlagsState = FlagsRecord;

const flags = createActionNamespace("flags");

export const flagsActions = {
  applyExperiments: flags.createAction("applyExperiments", (experiments: FlagValues) => ({ experiments })),
};

export const flagsReducer = createSliceReducer<FlagsState>(() =>
  getGlobalParam("flags", { base: {}, runtime: {} }),
).add(flagsActions.applyExperiments, (state, { experiments }) => ({ ...state, experiments }));
