/*
 * Holds which messages are selected in a chat or a thread, and what is needed to extend a range.
 * Toggle and expand first pass through startFor, which resets the selection when the source
 * changes, then let the shared list helpers compute the new selection, and withSelection derives
 * the mode from it.
 */
import { isThreadId } from "#www/chats/model/chat-id.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import { extendSelectionRange, toggleSelection } from "#www/uikit/services/list-selection.ts";

export const SelectionMode = { NONE: "none", REGULAR: "regular" } as const;
export type SelectionMode = (typeof SelectionMode)[keyof typeof SelectionMode];

export interface SelectionState {
  mode: SelectionMode;
  /** In the order of selecting. */
  selected: MessageKey[];
  source: "chat" | "thread" | undefined;
  /** Where a range begins. */
  anchor: MessageKey | undefined;
  /** What was selected before the range. */
  base: MessageKey[];
}

const selection = createActionNamespace("selection");
const withKey = (messageKey: MessageKey) => ({ messageKey });

export const selectionActions = {
  update: selection.createAction(
    "update",
    (data: Partial<Pick<SelectionState, "mode" | "selected" | "anchor" | "base">>) => ({ data }),
  ),
  toggle: selection.createAction("toggle", withKey),
  expand: selection.createAction("expand", (messageKey: MessageKey, candidateItems: MessageKey[]) => ({
    messageKey,
    candidateItems,
  })),
  clear: selection.createAction("clear"),
};

/**
 * Also the state that clear returns to and that startFor builds on when the source changes.
 */
const initial: SelectionState = {
  mode: SelectionMode.NONE,
  selected: [],
  source: undefined,
  anchor: undefined,
  base: [],
};

/**
 * Keys are compared by this string, because separate objects for the same message are not equal by
 * identity.
 */
const getKey = ({ chatId, timestamp }: MessageKey) => `${chatId}:${timestamp}`;
/**
 * Copies only the two identifying fields, so a caller can pass a larger record without the rest of
 * it landing in the state.
 */
const toKey = ({ chatId, timestamp }: MessageKey): MessageKey => ({ chatId, timestamp });

/** Messages of a chat and of its thread are never selected together. */
function startFor(state: SelectionState, key: MessageKey): SelectionState {
  // Moving from a chat to its thread drops selected, anchor and base together, so no range can
  // start from a message of the other list.
  const source = isThreadId(key.chatId) ? "thread" : "chat";
  return state.source === source ? state : { ...initial, source };
}

function withSelection(
  state: SelectionState,
  { selected, anchor, base }: { selected: MessageKey[]; anchor?: MessageKey | undefined; base: MessageKey[] },
): SelectionState {
  // Deselecting the last message therefore leaves selection mode as well.
  const mode = selected.length > 0 ? SelectionMode.REGULAR : SelectionMode.NONE;
  return { ...state, mode, selected, anchor, base };
}

/**
 * Update merges only the given fields and takes mode as passed, without deriving it from selected;
 * source stays as it was.
 */
export const selectionReducer = createSliceReducer<SelectionState>(initial)
  .add(selectionActions.update, (state, { data }) => ({
    ...state,
    ...data,
    ...(data.selected && { selected: data.selected.map(toKey) }),
    ...(data.base && { base: data.base.map(toKey) }),
  }))
  .add(selectionActions.toggle, (state, { messageKey }) => {
    const selection = startFor(state, messageKey);
    return withSelection(selection, toggleSelection({ item: toKey(messageKey), getKey, selection }));
  })
  .add(selectionActions.expand, (state, { messageKey, candidateItems }) => {
    const selection = startFor(state, messageKey);
    // The item and the candidates are reduced to the same plain form, so what the range adds
    // matches what toggle stores.
    const item = toKey(messageKey);
    return withSelection(
      selection,
      extendSelectionRange({ item, candidateItems: candidateItems.map(toKey), getKey, selection }),
    );
  })
  .add(selectionActions.clear, () => initial);
