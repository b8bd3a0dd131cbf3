/*
 * Holds the latest error with its label; set replaces both at once, and passing null as the error
 * clears it while the label is still taken from the call.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface ErrorState {
  error: Error | null;
  label: string;
}

const error = createActionNamespace("error");

export const errorActions = {
  set: error.createAction("set", (error: Error | null, label: string) => ({ error, label })),
};

export const errorReducer = createSliceReducer<ErrorState>({ error: null, label: "" }).add(
  errorActions.set,
  (_, { error, label }) => ({ error, label }),
);
