/*
 * Follows requests by the name of their form: create marks one as pending, error as failed, and
 * success removes its entry.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/**
 * The constant and the type share a name, so one import serves both as value and as type.
 */
export const RequestStatus = { ERROR: "error", PENDING: "pending" } as const;
export type RequestStatus = (typeof RequestStatus)[keyof typeof RequestStatus];

export interface UiState {
  /** Absent once the request is done. */
  requestStatus: Record<string, RequestStatus | undefined>;
}

const ui = createActionNamespace("ui");
const withForm = (form: string) => ({ form });

export const uiActions = {
  create: ui.createAction("create", withForm),
  success: ui.createAction("success", withForm),
  error: ui.createAction("error", withForm),
};

/**
 * The thread list counts as loading from the start, before a create action for it.
 */
export const uiReducer = createSliceReducer<UiState>({ requestStatus: { threadsList: RequestStatus.PENDING } })
  .add(uiActions.create, (state, { form }) => {
    state.requestStatus[form] = RequestStatus.PENDING;
  })
  .add(uiActions.success, (state, { form }) => {
    // A finished request thus looks the same as one never begun.
    delete state.requestStatus[form];
  })
  .add(uiActions.error, (state, { form }) => {
    state.requestStatus[form] = RequestStatus.ERROR;
  });
