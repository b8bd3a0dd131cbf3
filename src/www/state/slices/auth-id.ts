/*
 * Keeps a bare string as its state rather than an object, so the handler returns the new guid
 * instead of assigning to a field.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

const authId = createActionNamespace("authId");

export const authIdActions = {
  set: authId.createAction("set", (guid: string) => ({ guid })),
};

export const authIdReducer = createSliceReducer<string>("").add(authIdActions.set, (_, { guid }) => guid);
