/*
 * Holds the query, suggestions and request status of the forward search. A search action replaces
 * all three, and clearSuggest resets everything, the statuses included.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import type { SearchItem } from "#www/transport/registry/search-methods.ts";

type RequestStatus = "idle" | "progress" | "ok" | "error";

export interface ForwardSearch {
  suggest: readonly SearchItem[];
  query: string;
  requestStatus: RequestStatus;
}

export interface ForwardState extends ForwardSearch {
  /**
   * The status before the latest search action, taken from the state and not from the caller:
   * idle, progress, ok leaves progress here. Repeating a status makes both equal.
   */
  prevStatus: RequestStatus;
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
