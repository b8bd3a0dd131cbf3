/*
 * Moves the user's own read position in a chat and clears its history. markChatSeen and
 * markChatUnseen work out a position from the cached message or the conversation, and
 * moveReadPosition shows it in the store before sending it with retries. Clearing goes the other
 * way round: the store changes only after the backend has accepted.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getConversation } from "#www/chats/selectors/conversation-selectors.ts";
import { getChatRegistry } from "#www/chats/selectors/message-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/**
 * The last message that counts as read. Reading on keeps the known version, while marking as
 * unread raises it by one.
 */
interface Position {
  timestamp: number;
  seqno: number;
  version: number;
}

/** Shows the read position at once; a refusal brings the old one back. */
const moveReadPosition =
  (chatId: string, position: Position): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Taken before show changes the store, because the catch branch needs the old position.
    const known = getConversation(getState(), chatId);
    const show = (shown: Position) =>
      dispatch(conversationsActions.updateSeenMarker({ chat_id: chatId, ...shown }, { own: true }));
    show(position);
    try {
      await retry(() => messengerApi.sendSeenMarker(chatId, position));
    } catch (error) {
      const { last_seen_by_me_timestamp: timestamp = 0, last_seen_by_me_seqno: seqno = 0 } = known ?? {};
      // The old position returns under a version one above the refused one: after a try with
      // version 5 it is shown with version 6.
      show({ timestamp, seqno, version: position.version + 1 });
      toastService.showError(error, i18n("error.request"));
    }
  };

/**
 * A missing or negative version counts as 0.
 */
const getVersion = (state: RootState, chatId: string): number =>
  Math.max(0, getConversation(state, chatId)?.last_seen_by_me_version ?? 0);

/** Reads the chat up to the message, or all of it. */
export const markChatSeen =
  (chatId: string, timestamp?: number): AppThunk =>
  (dispatch, getState) => {
    const conversation = getConversation(getState(), chatId);
    // Without a timestamp there is no message, and the position falls back to the last one of the
    // conversation, or to zeros when the conversation is unknown.
    const message = timestamp === undefined ? undefined : getChatRegistry(getState(), chatId)?.cache.get(timestamp);
    const position = {
      timestamp: message?.timestamp ?? conversation?.last_timestamp ?? 0,
      seqno: message?.seqno ?? conversation?.last_seqno ?? 0,
      version: getVersion(getState(), chatId),
    };
    // This way the position only moves forward: with seqno 7 already seen, a message with seqno 7
    // or 5 sends nothing.
    if (position.seqno > (conversation?.last_seen_by_me_seqno ?? 0)) {
      void dispatch(moveReadPosition(chatId, position));
    }
  };

/** Makes the message, by default the last one, and all after it unread. */
export const markChatUnseen =
  (chatId: string, fromTimestamp?: number): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { last_timestamp = 0, last_seqno = 0 } = getConversation(state, chatId) ?? {};
    const message = getChatRegistry(state, chatId)?.cache.get(fromTimestamp ?? last_timestamp);
    // The last message counts even where it has not been loaded.
    const unloaded = fromTimestamp ? undefined : { seqno: last_seqno, prevTimestamp: last_timestamp - 1 };
    const first = message ?? unloaded;
    // An empty or unknown chat has seqno 0 here, so there is nothing to mark.
    if (first?.seqno) {
      // The position ends just before the first unread message: for seqno 10 it is 9, with the
      // timestamp of the message before it. The raised version sets this step back apart from
      // ordinary reading.
      const position = {
        timestamp: first.prevTimestamp ?? 0,
        seqno: first.seqno - 1,
        version: getVersion(state, chatId) + 1,
      };
      void dispatch(moveReadPosition(chatId, position));
    }
  };

export const clearChatHistory =
  (chatId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { last_timestamp: timestamp, last_seqno: seqNo } = getConversation(getState(), chatId) ?? {};
    // Without a last message there is nothing to clear, and no request is made.
    if (!timestamp || !seqNo) {
      return;
    }
    try {
      // The bounds were read before the request, so a message that arrives meanwhile lies beyond
      // them and is not covered.
      await retry(() => messengerApi.clearHistory(chatId, { timestamp, seqNo }));
      dispatch(sharedActions.updateHistoryStartTs(chatId, timestamp, seqNo));
    } catch (error) {
      toastService.showError(error, i18n("error.request"));
    }
  };
