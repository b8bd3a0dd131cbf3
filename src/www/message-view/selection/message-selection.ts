import { isThreadId } from "#www/chats/model/chat-id.ts";
import { isSameMessageKey } from "#www/chats/model/message-key.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { SelectionMode, type SelectionState } from "#www/state/slices/selection.ts";
import type { RootState } from "#www/state/types.ts";

const nothing: readonly MessageKey[] = [];

export const isRegularSelectionMode = ({ selection }: RootState): boolean => selection.mode === SelectionMode.REGULAR;

/** What the user sees as selected; the same list comes back while nothing is. */
export function getSelectedMessageKeys(state: RootState, source?: SelectionState["source"]): readonly MessageKey[] {
  const { selection } = state;
  const isOther = source !== undefined && selection.source !== source;
  return isRegularSelectionMode(state) && !isOther ? selection.selected : nothing;
}

/** A chat and its thread stand side by side, and messages are selected in one of them. */
export const getSelectionSource = (chatId: string) => (isThreadId(chatId) ? "thread" : "chat");
export const isSelectingIn = (state: RootState, chatId: string): boolean =>
  getSelectedMessageKeys(state, getSelectionSource(chatId)).length > 0;

export const getSelectedMessages = (state: RootState, source?: SelectionState["source"]): MessageRecord[] =>
  getSelectedMessageKeys(state, source).flatMap(key => getMessage(state, key) ?? []);

export const isMessageSelected = (state: RootState, key: MessageKey): boolean =>
  getSelectedMessageKeys(state).some(selected => isSameMessageKey(selected, key));
