/*
 * Fetches history, single messages, counters and edits of a chat and writes the answers into the
 * store through shared actions. Requests carry the invite hash, taken from the state unless the
 * caller of loadChatHistory gives one. Failures are logged everywhere, but only fetchMessages and
 * loadChatHistory throw them on, so their callers must handle a rejection. The other exported
 * commands resolve even when nothing could be loaded.
 */
import type { HistoryRequest } from "#shared/protocol/history.ts";
import { ResponseStatus } from "#shared/protocol/status.ts";
import { ChatAccessDeniedError, ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getConversation } from "#www/chats/selectors/conversation-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { HistoryPage } from "#www/state/history/history-request.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** Asks for a part of a chat's history and stores it. */
const requestIntoStore =
  (chatId: string, source: string, request: Omit<HistoryRequest, "ChatId">): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    // Spelled like the wire field so that it can go into the request by shorthand.
    const InviteHash = getRequestInviteHash(getState(), chatId);
    const answer = await retry(() => messengerApi.requestChatHistory({ ChatId: chatId, InviteHash, ...request }));
    // The authId is read after the wait, so it is the one in the state when the answer arrives.
    dispatch(sharedActions.updateHistory({ ...answer, authId: getState().authId, source }));
    return answer;
  };

/** One page: up to `limit` messages before `maxTimestamp`, with it, and `offset` after it. */
export const fetchMessages =
  ({ chatId, maxTimestamp, minTimestamp, limit, offset = 0 }: HistoryPage): AppThunk<Promise<unknown>> =>
  async dispatch => {
    // The upper bound is raised by one so that the message at maxTimestamp is part of the page:
    // 100 is sent as 101. With limit 20 and offset 5 the request has Limit 21 and Offset 5; with
    // offset 0 the limit stays 20. A missing maxTimestamp stays undefined, because adding one to
    // it would give NaN.
    const request = {
      Limit: offset ? limit + 1 : limit,
      MaxTimestamp: maxTimestamp === undefined ? undefined : maxTimestamp + 1,
      MinTimestamp: minTimestamp,
      Offset: offset,
    };
    try {
      // Without `await` here a rejection would pass by the catch below and go unlogged.
      return await dispatch(requestIntoStore(chatId, "fetchMessages", request));
    } catch (error) {
      const additional = { chatId, maxTimestamp, minTimestamp, limit, offset };
      logAppError(error, { source: "backend", sourceMethod: "fetchMessages", additional });
      throw error;
    }
  };

/** One message that something refers to; nothing happens when it cannot be had. */
export const requestMessage =
  ({ chatId, timestamp }: MessageKey): AppThunk<Promise<void>> =>
  async dispatch => {
    try {
      // For timestamp 100 this asks for one message below 101, which is the message itself.
      await dispatch(requestIntoStore(chatId, "requestMessage", { MaxTimestamp: timestamp + 1, Limit: 1 }));
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "requestMessage:requestHistory" });
    }
  };

/** How many read and reacted to one message by now. */
export const requestMessageCounters =
  ({ chatId, timestamp }: MessageKey): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const inviteHash = getRequestInviteHash(getState(), chatId);
    // Both bounds are the message's own timestamp, without the added one of the history requests.
    const range = { maxTimestamp: timestamp, minTimestamp: timestamp, limit: 1 };
    try {
      // This request is sent once, without retry; a failure leaves the stored counters as they
      // were.
      const counters = await messengerApi.requestCounters({ chatId, inviteHash, ...range, translationFor: [] });
      dispatch(sharedActions.updateCounters([counters], false, "updateReadsAndReactions"));
    } catch (error) {
      const additional = { chatId, timestamp };
      logAppError(error, { source: "backend", sourceMethod: "updateReadsAndReactions", additional });
    }
  };

/**
 * Turns the two statuses that say something about the chat itself into their own error classes.
 * Other errors, including those that are no ResponseError, are returned unchanged.
 */
function toChatError(error: unknown, chatId: string): unknown {
  if (!(error instanceof ResponseError)) return error;
  if (error.status === ResponseStatus.ENTITY_NOT_FOUND) return new ChatNotFoundError({ chatId });
  if (error.status === ResponseStatus.ACCESS_DENIED) return new ChatAccessDeniedError({ chatId });
  return error;
}

/** A chat with its latest messages. */
export const loadChatHistory =
  (chatId: string, inviteHash?: string, limit = appConfig.get("historyChunkSize")): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const hash = inviteHash ?? getRequestInviteHash(getState(), chatId);
      const answer = await retry(() => messengerApi.getChatWithHistory({ chatId, inviteHash: hash, limit }));
      const [chat, ...others] = answer.chats;
      // Only an answer with exactly the requested chat is accepted. An empty list, another id or a
      // second chat counts as not found, and since this throws inside the try, it is logged as
      // well.
      if (chat?.chat_id !== chatId || others.length > 0) throw new ChatNotFoundError({ chatId });
      const { authId } = getState();
      const parent = chat.threadParentMessage;
      const history = sharedActions.updateHistory({ ...answer, authId, source: "loadChatHistory" });
      // A parent message that comes with a thread is stored in the same dispatch as the history.
      dispatch(
        parent
          ? combineActions(history, sharedActions.replaceMessages([parent], authId, {}, "loadChatHistory"))
          : history,
      );
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "loadChatHistory", additional: { chatId } });
      // The log keeps the original error, while the caller gets the translated one.
      throw toChatError(error, chatId);
    }
  };

/** What was edited while this client was away. */
export const updateEditedMessages =
  (chatId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const conversation = getConversation(getState(), chatId);
    const { prev_last_edit_timestamp: since, commited_last_edit_timestamp: until } = conversation ?? {};
    // Both marks are needed; an unknown conversation has neither, and a zero mark also ends here.
    // The second one is only tested and does not limit the request.
    if (!since || !until) return;
    const request = {
      ChatId: chatId,
      InviteHash: getRequestInviteHash(getState(), chatId),
      MinTimestamp: since,
      Limit: appConfig.get("historyChunkSize"),
    };
    try {
      // A call asks for at most one chunk of edits, beginning at the earlier mark.
      const messages = await retry(() => messengerApi.requestEditHistory(request));
      const meta = { commitlastEditTimestamp: true };
      dispatch(sharedActions.replaceMessages(messages, getState().authId, meta, "updateEditedMessages"));
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "updateEditedMessages", additional: { chatId } });
    }
  };
