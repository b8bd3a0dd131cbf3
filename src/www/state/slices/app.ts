/*
 * Holds one flag that starts false and takes whatever value setReady carries, so it can be
 * switched back as well as on.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface AppState {
  isReady: boolean;
}

const app = createActionNamespace("app");

export const appActions = {
  setReady: app.createAction("setReady", (isReady: boolean) => ({ isReady })),
};

export const appReducer = createSliceReducer<AppState>({ isReady: false }).add(
  appActions.setReady,
  (state, { isReady }) => {
    state.isReady = isReady;
  },
);
