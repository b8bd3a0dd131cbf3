/*
 * Guards the jump to a message, so that it happens only when the user can read the chat. The other
 * two commands add a condition of their own and then pass through this same check; when a
 * condition fails, nothing happens and the caller is not told.
 */
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import { canRead } from "#www/chats/model/chat-relations.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import type { NavigationHit } from "#www/chats/navigation/navigate.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import type { AppThunk } from "#www/state/types.ts";
import { goToMessage } from "./go-to-message.ts";

/** Goes to the message where it stands, unless its chat is closed to the user. */
export const goToMessageIfReadable =
  ({ chatId, timestamp }: MessageKey, hit?: NavigationHit): AppThunk =>
  (dispatch, getState) => {
    if (canRead(getChat(getState(), chatId))) {
      dispatch(goToMessage({ chatId, timestamp, align: "top", forceRedirect: true, hit }));
    }
  };

/**
 * Goes only to a message that is in the store.
 */
export const goToKnownMessage =
  (key: MessageKey, hit?: NavigationHit): AppThunk =>
  (dispatch, getState) => {
    if (getMessage(getState(), key)) {
      dispatch(goToMessageIfReadable(key, hit));
    }
  };

export const goToThreadParent =
  (threadId: string, hit?: NavigationHit): AppThunk =>
  dispatch => {
    // The thread id itself yields the chat and timestamp of the parent message, so the parent need
    // not be loaded.
    const parentKey = decodeThreadId(threadId);
    if (parentKey) {
      dispatch(goToMessageIfReadable(parentKey, hit));
    }
  };
