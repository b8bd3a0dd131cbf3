/*
 * Keeps the current org id as a plain number that starts at 0; set replaces it with whatever
 * number it is given.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

const currentOrgId = createActionNamespace("currentOrgId");

export const currentOrgIdActions = {
  set: currentOrgId.createAction("set", (currentOrgId: number) => ({ currentOrgId })),
};

export const currentOrgIdReducer = createSliceReducer<number>(0).add(
  currentOrgIdActions.set,
  (_, action) => action.currentOrgId,
);
