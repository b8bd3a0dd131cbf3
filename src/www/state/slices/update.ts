/*
 * Holds the offer of an update. A new offer is laid over the stored one, so fields it leaves out
 * keep their earlier values, while postponing replaces everything with an empty object.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** The offer of an application update; empty without one. */
export interface UpdateState {
  version?: string;
  [detail: string]: unknown;
}

const update = createActionNamespace("update");

export const updateActions = {
  available: update.createAction("available", (data: UpdateState) => ({ data })),
  later: update.createAction("later"),
};

export const updateReducer = createSliceReducer<UpdateState>({})
  .add(updateActions.available, (state, { data }) => ({ ...state, ...data }))
  .add(updateActions.later, () => ({}));
