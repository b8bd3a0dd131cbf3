/*
 * Keeps a single flag for whether the window is visible, true until told otherwise.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface WindowState {
  visible: boolean;
}

/**
 * Within this module the name hides the browser's global window.
 */
const window = createActionNamespace("window");

export const windowActions = {
  setVisibility: window.createAction("setVisibility", (visible: boolean) => ({ visible })),
};

export const windowReducer = createSliceReducer<WindowState>({ visible: true }).add(
  windowActions.setVisibility,
  (state, { visible }) => {
    state.visible = visible;
  },
);
