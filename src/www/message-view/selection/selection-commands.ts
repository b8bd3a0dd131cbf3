/*
 * Commands for the selected messages, each a thunk that reads the selection from the store.
 * Copying, replying and pinning end by clearing it, whereas selecting a range extends it or
 * toggles a single message.
 */
import { replyWithMessage } from "#www/chats/commands/compose-commands.ts";
import { copyWithNotice } from "#www/chats/commands/copy-text.ts";
import { pinMessage } from "#www/chats/commands/message-commands.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { isCopyableMessage } from "#www/chats/selectors/message-permissions.ts";
import { getChatRegistry } from "#www/chats/selectors/message-selectors.ts";
import { getShownTranslationLang } from "#www/chats/selectors/translation-selectors.ts";
import { isMessageRangeSelectionEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { getSelectedMessageKeys } from "./message-selection.ts";
import { getMessagesCopyText } from "./selection-copy-text.ts";

export const copySelectedMessages =
  (chatId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const language = getShownTranslationLang(state, chatId);
    // Both formats are made from the state read above, before anything is awaited, so they
    // describe the same messages.
    const copyAs = (format: "text" | "html") => getMessagesCopyText(state, state.selection.selected, format, language);
    await copyWithNotice(copyAs("text"), copyAs("html"));
    // Comes after the wait: if copying rejects, the selection stays.
    dispatch(selectionActions.clear());
  };

export const replyToSelected = (): AppThunk => (dispatch, getState) => {
  // Takes the first key alone; with nothing selected it is undefined and the command ends without
  // a dispatch.
  const [key] = getSelectedMessageKeys(getState());
  if (!key) return;
  dispatch(replyWithMessage(key));
  dispatch(selectionActions.clear());
};

export const pinSelected = (): AppThunk => (dispatch, getState) => {
  const [key] = getSelectedMessageKeys(getState());
  if (!key) return;
  // Pinning is not awaited, so the selection is cleared at once.
  void dispatch(pinMessage(key));
  dispatch(selectionActions.clear());
};

/** The messages between two in what is loaded; a gap ends them. */
function getRange(state: RootState, from: MessageKey, to: MessageKey): MessageKey[] {
  const cache = getChatRegistry(state, from.chatId)?.cache;
  const last = Math.max(from.timestamp, to.timestamp);
  const found: MessageKey[] = [];
  // Starts at the earlier of the two, so the direction of selecting does not matter: from 5 to 2
  // walks 2 up to 5, both ends included. If the earlier one is not in the cache, the range is
  // empty.
  let message = cache?.get(Math.min(from.timestamp, to.timestamp));
  while (message && message.timestamp <= last) {
    // A message that cannot be copied is skipped, but the walk goes on past it.
    if (isCopyableMessage(message)) found.push(message);
    message = message.nextTimestamp === undefined ? undefined : cache?.get(message.nextTimestamp);
  }
  return found;
}

/** Selects all messages from the one selected last. */
export const selectMessageRange =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { anchor } = state.selection;
    // A range needs an anchor in the same chat and the switch turned on; otherwise the press
    // toggles just this message.
    if (anchor?.chatId === key.chatId && isMessageRangeSelectionEnabled(state)) {
      dispatch(selectionActions.expand(key, getRange(state, anchor, key)));
    } else {
      dispatch(selectionActions.toggle(key));
    }
  };
