/*
 * Takes in messages and translations that the server pushes. A message for a stored chat or a
 * thread goes straight into the state, marked as the user's own or not; for any other missing chat
 * the chat is fetched instead. Plain messages may also raise a desktop notification, which is
 * decided from the state before the message is stored. Ephemeral messages and translations go to
 * actions of their own, past the chat check and the notification.
 */
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import type { TranslationRecord } from "#www/chats/model/message-counters.ts";
import { isOwnMessageBy } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getCurrentChatId } from "#www/chats/navigation/navigate.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { shouldNotifyMessage } from "#www/chats/selectors/message-attention.ts";
import { getChatProfileGuid, getChatRegistry, getMessage } from "#www/chats/selectors/message-selectors.ts";
import { documentHasFocus, isDocumentVisible } from "#www/foundations/dom/document-state.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { processAddedChat } from "#www/state/controllers/process-added-chat.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { sendDesktopNotification } from "./desktop-notification.ts";

/** The committed copy of what this client or another one of the user sent. */
function isOwnEcho(state: RootState, message: MessageRecord): boolean {
  const { chatId, messageId, timestamp } = message;
  // In some chats the user writes under a profile of the chat, so that guid is compared first and
  // the account's own only when there is none.
  const authorGuid = getChatProfileGuid(state, chatId) ?? state.authId;
  // A pending id counts only once the message has a timestamp that is not local.
  const isPending = !isLocalTimestamp(timestamp) && !!getChatRegistry(state, chatId)?.pendingIds.has(messageId);
  // The stored copy is checked as well, so a message known as the user's own stays so when the
  // incoming record alone does not show it.
  return isPending || isOwnMessageBy(message, authorGuid) || isOwnMessageBy(getMessage(state, message), authorGuid);
}

/** The message itself comes with the history of its chat. */
export const fetchChatOfIncomingMessage =
  ({ chatId, timestamp }: MessageRecord, onFail?: () => void): AppThunk =>
  (dispatch, getState) => {
    const report = (event: string) => tallyxCounter.params({ event: `income_message:${event}`, chatId });
    report("chat_is_missed");
    const callback = (error: unknown) => {
      if (error === undefined) {
        report("missed_chat_fetched");
      } else if (ResponseError.is(error) && error.status === ResponseError.ResponseStatus.ACCESS_DENIED) {
        report("missed_chat_is_transient");
      } else {
        onFail?.();
      }
    };
    processAddedChat({ dispatch, getState }, { chatId, source: `income_message:${timestamp}`, callback });
  };

/**
 * `callback` runs right after the message is stored. When the chat has to be fetched, it is passed
 * on as `onFail` and runs only if that fails for a reason other than denied access.
 */
export const handleIncomingMessage =
  (message: MessageRecord, callback?: () => void): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // A thread may be missing from the stored chats, and its messages are taken in all the same.
    if (!getChat(state, message.chatId) && !isThreadId(message.chatId)) {
      dispatch(fetchChatOfIncomingMessage(message, callback));
      return;
    }
    const meta = { isOwnMessage: isOwnEcho(state, message) };
    dispatch(sharedActions.replaceMessages([message], state.authId, meta, "replaceMessage"));
    callback?.();
  };

/** A message that just came, not a change of a known one, and that nobody is looking at. */
function isNews(state: RootState, message: MessageRecord): boolean {
  const { chatId, timestamp } = message;
  // With 80 as the last known timestamp, a message at 80 or 50 is a change of something known, and
  // 81 is new. A chat without a registry starts at 0.
  const isNew = timestamp > (getChatRegistry(state, chatId)?.lastKnownTimestamp ?? 0);
  // All three must hold: an open chat in a window without focus does not count as seen.
  const isInSight = isDocumentVisible() && documentHasFocus() && getCurrentChatId() === chatId;
  return isNew && !isOwnEcho(state, message) && !isInSight && shouldNotifyMessage(state, message);
}

export const handleIncomingPlainMessage =
  (message: MessageRecord): AppThunk =>
  (dispatch, getState) => {
    // Decided before the dispatch: once the message is stored, it could itself count as the last
    // known one and no longer look new.
    const shouldNotify = isNews(getState(), message);
    dispatch(handleIncomingMessage(message));
    if (shouldNotify) {
      dispatch(sendDesktopNotification({ source: "message", data: { chatId: message.chatId, message } }));
    }
  };

export const handleIncomingSystemMessage = (message: MessageRecord): AppThunk => handleIncomingMessage(message);

export const handleIncomingEphemeralMessage =
  (message: MessageRecord): AppThunk =>
  dispatch => {
    dispatch(sharedActions.updateEphemeral(message));
  };

export const handleIncomingTranslation =
  (translation: TranslationRecord): AppThunk =>
  dispatch => {
    // The action takes whole sets of counters, so the lists with nothing to update are passed
    // empty.
    const counters = { reactions: [], chats: [], conversations: [], messages: [], translations: [translation] };
    dispatch(sharedActions.updateCounters([counters], false, "handleIncomingTranslation"));
  };
