import type { DispatchedAction } from "#www/state/toolkit/actions.ts";
import type { AppDispatch, GetState, RootState } from "#www/state/types.ts";

/** What a dispatch sets in motion once the store has changed: it returns at once when nothing concerns it. */
export type Effect = (
  action: DispatchedAction,
  after: RootState,
  before: RootState,
  getState: GetState,
  dispatch: AppDispatch,
) => void;
