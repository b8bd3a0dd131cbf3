/*
 * Loads a chat that the user was added to and puts it into the store, after a random delay. Calls
 * for a chat already in progress join the running work, and their callbacks are told the result
 * together. Success, failure and cancellation all end in finish, which clears the entry of the
 * chat. If the user is looking at the window, the newest message of a group chat is marked as seen
 * along the way.
 */
import { cancelSymbol, isCanceled } from "#shared/async/cancellation.ts";
import { LoggableError } from "#shared/errors/loggable-error.ts";
import { jitter } from "#shared/random/jitter.ts";
import { isPrivateChatId, isThreadId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { HistoryRecord } from "#www/chats/model/conversation-record.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import type { AppStore } from "#www/state/types.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

export type AddedChatCallback = (error: unknown, chat?: ChatRecord) => void;

export interface AddedChat {
  chatId: string;
  inviteHash?: string | undefined;
  /** Who noticed, for the log. */
  source: string;
  callback?: AddedChatCallback | undefined;
}

const debug = createDebugLogger("task:processAddedChat");
const drawDelay = jitter(1500, 500);
/**
 * A key is present from the first call until finish, also when its list is empty. That presence is
 * what marks a chat as in progress.
 */
const waiting = new Map<string, AddedChatCallback[]>();

/** Brings a chat into the store when the user was added to it. Many may be added at once, so each waits a moment. */
export function processAddedChat(store: Pick<AppStore, "dispatch" | "getState">, added: AddedChat): void {
  const { chatId, source, callback } = added;
  const log = (text: string) => debug("source[%s] chatId[%s] %s", source, chatId, text);
  const callbacks = waiting.get(chatId);
  if (callbacks) {
    log("already in progress");
    // Only the callback is kept from a later call: the work goes on with the invite hash and
    // source of the first.
    if (callback) callbacks.push(callback);
    return;
  }
  waiting.set(chatId, callback ? [callback] : []);

  const finish: AddedChatCallback = (error, chat) => {
    const called = waiting.get(chatId) ?? [];
    // Deleted before the callbacks run, so that one of them can ask for the same chat again and
    // start afresh.
    waiting.delete(chatId);
    for (const each of called) each(error, chat);
  };
  const fail = (error: unknown) => {
    log("error or canceled");
    // A denied access and a cancellation are passed to the callbacks but not logged as errors.
    const isDenied = ResponseError.is(error) && error.statusIs(ResponseError.ResponseStatus.ACCESS_DENIED);
    if (!isCanceled(error) && !isDenied) {
      const fields = { source: "backend", sourceMethod: "processAddedChat", level: "warn" } as const;
      logAppError(error, { ...fields, additional: { source } });
    }
    finish(error);
  };

  const run = async () => {
    try {
      const chat = await retry(() => loadChat(store, added, log), { cancelInOffline: true });
      log("done");
      finish(undefined, chat);
    } catch (error) {
      fail(error);
    }
  };
  const { cancelInOffline, onCancel } = taskScheduler.hooks;
  // The cancel hook matters because a task cancelled during its delay does not get to the catch in
  // run. Without it the entry would stay in waiting, and later calls for this chat would join work
  // that never ends.
  taskScheduler.delayed(
    run,
    { timeout: drawDelay() },
    cancelInOffline,
    onCancel(() => fail(cancelSymbol)),
  );
}

async function loadChat(
  { dispatch, getState }: Pick<AppStore, "dispatch" | "getState">,
  { chatId, inviteHash }: AddedChat,
  log: (text: string) => void,
): Promise<ChatRecord> {
  // The chat may have arrived by another way during the delay or between retries. It then needs no
  // request and no marker.
  const known = getState().chats.get(chatId);
  if (known) return known;
  const request = { ChatId: chatId, Limit: 1, ChatDataFilter: {}, InviteHash: inviteHash };
  const answer = await messengerApi.requestChatHistory(request);
  const [history] = answer.histories;
  const [chat] = answer.chats;
  // Both parts are required: a chat without a history is treated as not found.
  if (!history || !chat) {
    log("history not found");
    throw new LoggableError("Chat not found", { sourceMethod: "processAddedChat", additional: { chatId } });
  }
  // Whoever is looking when a chat appears is not told of everything written before.
  const seen = getState().window.visible && !isPrivateChatId(chatId) && !isThreadId(chatId) && markAsSeen(history);
  // markAsSeen has changed the history inside this same answer, so the update already carries the
  // new marker.
  dispatch(sharedActions.updateHistory({ ...answer, authId: getState().authId, source: "processAddedChat" }));
  // Follows the history update, so the chat is in the store when its own marker is updated.
  if (seen) {
    const data = { chat_id: chatId, timestamp: seen.timestamp, seqno: seen.seqno ?? 0, version: 0 };
    dispatch(conversationsActions.updateSeenMarker(data, { own: true }));
  }
  return chat;
}

function markAsSeen(history: HistoryRecord): MessageRecord | undefined {
  // A history that already has both values is left alone. If either is missing or 0, both are set
  // from the message.
  if (history.last_seen_by_me_timestamp && history.last_seen_by_me_seqno) return undefined;
  const [message] = history.messages;
  if (!message) return undefined;
  history.last_seen_by_me_timestamp = message.timestamp;
  history.last_seen_by_me_seqno = message.seqno;
  return message;
}
