/*
 * Opens the reactions popup for a message and tells whether it is open for a given one. Both
 * functions rely on the same popup name and on the message key kept in the popup's props. The
 * message itself decides whether the popup holds the picker alone or also the list of users.
 */
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { canShowUserReactions } from "#www/chats/selectors/reaction-selectors.ts";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { isPopupVisible, selectPopupState } from "#www/shell/popups/popup-selectors.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { MessageReactionsPicker } from "./message-reactions-picker.tsx";
import { ReactionsWithUsers } from "./reacted-users/reactions-with-users.tsx";

/**
 * Shared by opening and checking: if the two used different names, the strip would not learn that
 * its popup is open.
 */
const name = "reactions-picker";
const selectDelay = 150;

/** Reactions to choose from, under what was pressed, and who reacted where that may be told. */
export const openReactions =
  ({ chatId, timestamp }: MessageKey, anchor: Element): AppThunk =>
  (dispatch, getState) => {
    // When the message is not in the store, the plain picker is opened, as nothing can be told
    // about who reacted.
    const message = getMessage(getState(), { chatId, timestamp });
    const component =
      message && canShowUserReactions(getState(), message) ? ReactionsWithUsers : MessageReactionsPicker;
    const uiLoggerScope = "reactions_picker_popup";
    dispatch(openPopup({ component, props: { chatId, timestamp, selectDelay }, name, uiLoggerScope }, anchor));
  };

/**
 * The name alone is not enough, since the popup has the same one for every message; chat and
 * timestamp must both match.
 */
export function areReactionsOpen(state: RootState, { chatId, timestamp }: MessageKey): boolean {
  if (!isPopupVisible(state, name)) return false;
  const { props } = selectPopupState(state) as { props?: Partial<MessageKey> };
  return props?.chatId === chatId && props.timestamp === timestamp;
}
