/*
 * Keeps a stack of layers, the most recently opened one last. Opening replaces the whole stack
 * unless `push` is set, and the close actions shorten it from the end.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface AsideLayer {
  id: string;
  [parameter: string]: unknown;
}

export interface AsideState {
  layers: AsideLayer[];
}

const aside = createActionNamespace("aside");

export const asideActions = {
  open: aside.createAction("open", (layer: AsideLayer & { push?: boolean }) => ({ layer })),
  closeAll: aside.createAction("closeAll"),
  closeLast: aside.createAction("closeLast"),
  closeAfter: aside.createAction("closeAfter", (id: string) => ({ id })),
};

export const asideReducer = createSliceReducer<AsideState>({ layers: [] })
  .add(asideActions.open, (state, { layer: { push, ...layer } }) => {
    // `push` is stripped off before the layer is stored. With [a, b] open, c alone gives [c], and
    // c with `push` gives [a, b, c].
    state.layers = push ? [...state.layers, layer] : [layer];
  })
  .add(asideActions.closeAll, state => {
    state.layers = [];
  })
  .add(asideActions.closeLast, state => {
    state.layers = state.layers.slice(0, -1);
  })
  .add(asideActions.closeAfter, (state, { id }) => {
    // The named layer goes too: with [a, b, c], closing after b leaves [a]. An unknown id gives
    // -1, and without the check slice(0, -1) would drop the last layer.
    const index = state.layers.findIndex(layer => layer.id === id);
    if (index >= 0) state.layers = state.layers.slice(0, index);
  });
