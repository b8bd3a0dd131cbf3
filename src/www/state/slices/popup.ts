/*
 * Holds the open popup and a chain of subpopups nested through the subpopup field. Closing and
 * clearing are separate steps: close hides, while clear removes the content, so a popup can stay
 * filled while it disappears. Subpopup actions name their parent by depth, where 0 or no depth is
 * the root popup. A history change closes the popup unless it is closableOnlyByUser.
 */
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** What opens a popup; the shell knows the component and its props. */
export interface PopupDescriptor {
  component?: unknown;
  props?: unknown;
  name?: string;
  type?: string;
  bounds?: unknown;
  boundsBegin?: unknown;
  closableOnlyByUser?: boolean;
  [option: string]: unknown;
}

export interface PopupState extends PopupDescriptor {
  visible: boolean;
  type: string;
  /**
   * Alternates between 0 and 1 with each opening, so two openings in a row differ even when their
   * content is the same.
   */
  openId: number;
  isSubpopup?: boolean;
  subpopup?: PopupState;
}

const initial: PopupState = { visible: false, type: "dialog", openId: 0 };
const popup = createActionNamespace("popup");
const withDepth = (parentDepth?: number) => ({ parentDepth });

export const popupActions = {
  open: popup.createAction("open", (data: PopupDescriptor) => ({ data })),
  openSubpopup: popup.createAction("openSubpopup", (data: PopupDescriptor, parentDepth?: number) => ({
    data,
    parentDepth,
  })),
  close: popup.createAction("close"),
  closeSubpopup: popup.createAction("closeSubpopup", withDepth),
  clear: popup.createAction("clear"),
  clearSubpopup: popup.createAction("clearSubpopup", withDepth),
  clearPosition: popup.createAction("clearPosition"),
  forceClose: popup.createAction("forceClose"),
};

/** The popup at that depth, or the deepest one above it. */
export function getPopupAtDepth(popup: PopupState, depth = 0): PopupState {
  let current = popup;
  // With one subpopup open, depth 1 returns it and depth 3 returns it too, because the walk stops
  // where the chain ends.
  for (let level = 0; level < depth && current.subpopup; level++) current = current.subpopup;
  return current;
}

/**
 * Leaves visible, type and openId alone.
 */
function clearContent(popup: PopupState): void {
  delete popup.component;
  delete popup.props;
  delete popup.name;
}

/**
 * Opening starts from the initial values, so options and subpopups of the previous popup do not
 * carry over. openId and visible come after data, which therefore can't override them.
 */
export const popupReducer = createSliceReducer<PopupState>(initial)
  .add(popupActions.open, (state, { data }) => ({
    ...initial,
    ...data,
    openId: (state.openId + 1) % 2,
    visible: true,
  }))
  .add(popupActions.openSubpopup, (state, { data, parentDepth }) => {
    const parent = getPopupAtDepth(state, parentDepth);
    // Read before the old subpopup is replaced, so that the new id differs from it; the first one
    // gets 1.
    const previousId = parent.subpopup?.openId ?? 0;
    parent.subpopup = { ...initial, ...data, isSubpopup: true, visible: true, openId: (previousId + 1) % 2 };
  })
  .add(popupActions.close, state => {
    delete state.subpopup;
    state.visible = false;
  })
  .add(popupActions.closeSubpopup, (state, { parentDepth }) => {
    const { subpopup } = getPopupAtDepth(state, parentDepth);
    // Only hides it; the entry and its content stay until clearSubpopup deletes them.
    if (subpopup) subpopup.visible = false;
  })
  .add(popupActions.clear, state => {
    clearContent(state);
  })
  .add(popupActions.clearSubpopup, (state, { parentDepth }) => {
    delete getPopupAtDepth(state, parentDepth).subpopup;
  })
  .add(popupActions.clearPosition, state => {
    delete state.bounds;
    delete state.boundsBegin;
  })
  .add(popupActions.forceClose, state => {
    // A popup that only the user may close ignores this action entirely, subpopup included.
    if (state.closableOnlyByUser) return;
    clearContent(state);
    delete state.subpopup;
  })
  .add(sharedActions.beforeHistoryChanged, state => {
    if (state.closableOnlyByUser) return;
    delete state.subpopup;
    state.visible = false;
  });
