import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface ForwardSearch {
  suggest: unknown[];
  query: string;
  requestStatus: string;
}

export interface ForwardState extends ForwardSearch {
  prevStatus: string;
}

const initial: ForwardState = { suggest: [], query: "", requestStatus: "idle", prevStatus: "idle" };
const forward = createActionNamespace("forward");

export const forwardActions = {
  search: forward.createAction("search", (data: ForwardSearch) => ({ data })),
  clearSuggest: forward.createAction("clearSuggest"),
};

export const forwardReducer = createSliceReducer<ForwardState>(initial)
  .add(forwardActions.search, (state, { data: { suggest, query, requestStatus } }) => ({
    suggest,
    query,
    requestStatus,
    prevStatus: state.requestStatus,
  }))
  .add(forwardActions.clearSuggest, () => initial);
