/*
 * Reduces everything that changes cached messages: merged histories, replaced messages, counters,
 * ephemeral messages, delivery statuses, removals and poll votes. Most handlers go through
 * updateRegistries, which hands them getContext; they read and write one chat through its context,
 * while removeChats edits the chat map directly. Side effects are not run here but noted in
 * $feedback, such as counts for the accessibility log and settled or deleted messages. The slice
 * is created with isDrafted: false, so handlers return the next state instead of assigning to the
 * current one.
 */
import { Map as ImmutableMap } from "immutable";
import type { MessageData, MessageKey, MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import type { VoteEvent } from "#www/chats/model/server-event.ts";
import type { InvalidatedTimestamps, MessagesState } from "#www/state/history/chat-history-registry.ts";
import { updateEphemeralMessage } from "#www/state/history/ephemeral-messages.ts";
import { type MergeOptions, mergeMessage, removeMessage } from "#www/state/history/merge-message.ts";
import { applyCounters } from "#www/state/history/message-counters.ts";
import { updateRegistries } from "#www/state/history/registry-update.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/**
 * The message is looked up by timestamp, then by messageId, then by the timestamp in the response,
 * so a sender can fill in whichever it has.
 */
export interface MessageStatusUpdate {
  authId: string;
  chatId: string;
  /** Names a message that is not committed yet; a committed one is named by its timestamp. */
  messageId?: string | undefined;
  timestamp?: number | undefined;
  status: MessageStatus;
  response?: { messageInfo?: { timestamp: number; seqno: number } | undefined } | undefined;
  errorCode?: string | number | undefined;
}

/**
 * When myChoices is left out the stored choices stay; an empty array replaces them.
 */
export type VoteUpdate = Omit<VoteEvent, "fromGuid"> & { myChoices?: number[] | undefined };

const messages = createActionNamespace("messages");

export const messagesActions = {
  updateStatus: messages.createAction("updateStatus", (update: MessageStatusUpdate) => ({ update })),
  /** `force` drops committed messages from the cache too, instead of marking them deleted. */
  remove: messages.createAction(
    "remove",
    (keys: readonly MessageKey[], { force = false }: { force?: boolean } = {}) => ({
      keys,
      force,
    }),
  ),
  updateEphemeral: messages.createAction("updateEphemeral", (list: readonly MessageRecord[]) => ({ list })),
  updateVote: messages.createAction("updateVote", (data: VoteUpdate) => ({ data })),
  /** Drops local copies whose committed message stands elsewhere by now. */
  dropInvalidated: messages.createAction("dropInvalidated", (chats: readonly InvalidatedTimestamps[]) => ({ chats })),
};

const initial: MessagesState = { chats: ImmutableMap(), upperBorder: 0, cachedCount: 0 };

/**
 * Keeps cachedCount equal to what the remaining chats hold: with 120 cached and chats of 30 and 5
 * removed, it becomes 85. An unknown chat subtracts 0, and an id listed twice counts once, because
 * the second lookup reads the map already reduced.
 */
function removeChats(state: MessagesState, chatIds: Iterable<string>): MessagesState {
  let { chats, cachedCount } = state;
  for (const chatId of chatIds) {
    cachedCount -= chats.get(chatId)?.cache.size ?? 0;
    chats = chats.delete(chatId);
  }
  return { ...state, chats, cachedCount };
}

/**
 * Returns data untouched when it holds no poll. Results and own choices are decided separately, so
 * choices still apply when the results that came along are outdated.
 */
function withVote(data: MessageData | undefined, { results, myChoices }: VoteUpdate): MessageData | undefined {
  if (!data?.poll) return data;
  const { poll } = data;
  // Only a strictly higher version wins: stored version 4 stays when another 4 or a 3 arrives. A
  // poll without results compares as version 0.
  const isNewer = results && results.version > (poll.results?.version ?? 0);
  return {
    ...data,
    poll: { ...poll, results: isNewer ? results : poll.results, myChoices: myChoices ?? poll.myChoices },
  };
}

export const messagesReducer = createSliceReducer<MessagesState>(initial, { isDrafted: false })
  .add(sharedActions.updateHistory, (state, action) => {
    const { histories = [], cleanup, authId = "", preventA11yLog, source, $feedback, $meta } = action;
    const updated = updateRegistries(state, getContext => {
      for (const { chat_id, historyStartTs, last_timestamp, messages } of histories) {
        const context = getContext(chat_id);
        // Read before the timestamp update and the merges below, which may advance it; read later,
        // it could hide the messages that are new to this client.
        const knownBefore = context.fields.lastKnownTimestamp;
        context.updateHistoryStartTs(historyStartTs);
        context.updateLastKnownTimestamp(last_timestamp, $feedback);
        for (const message of messages) mergeMessage({ context, message, authId, source, $feedback, $meta });
        // A value of 0 means there was nothing to compare with, and the whole history would be
        // announced as missed.
        if (preventA11yLog || knownBefore === 0) continue;
        // With knownBefore at 100 and messages at 90, 100 and 120 from others, only the one at 120
        // counts.
        const missed = messages.filter(({ timestamp, from }) => timestamp > knownBefore && from.guid !== authId);
        if (missed.length > 0) $feedback.a11yLogNewMessageCount.set(chat_id, missed.length);
      }
    });
    // Cleanup comes last, so a chat present in both histories and cleanup ends up removed, and its
    // freshly merged messages are taken off cachedCount too.
    return cleanup?.size ? removeChats(updated, cleanup) : updated;
  })
  .add(sharedActions.replaceMessages, (state, { messages, authId, meta, source, $feedback, $meta }) =>
    updateRegistries(state, getContext => {
      const { force, preventImportanceChangeEvent } = meta;
      for (const message of messages) {
        const context = getContext(message.chatId);
        // Settled before the merge, since the merge receives the context and may move
        // lastKnownTimestamp up to this very message. A message without a version is not counted
        // as new.
        const isNew = Boolean(message.version) && message.timestamp > context.fields.lastKnownTimestamp;
        const options: Omit<MergeOptions, "context" | "message"> = { authId, source, $feedback, $meta };
        mergeMessage({ ...options, context, message, force, preventImportanceChangeEvent });
        if (!isNew || meta.isOwnMessage || message.from.guid === authId) continue;
        // Adds to the count already noted, so three new messages for one chat in a single batch
        // are announced as 3.
        const announced = $feedback.a11yLogNewMessageCount.get(message.chatId) ?? 0;
        $feedback.a11yLogNewMessageCount.set(message.chatId, announced + 1);
      }
    }),
  )
  .add(sharedActions.updateHistoryStartTs, (state, { chatId, timestamp }) =>
    updateRegistries(state, getContext => getContext(chatId).updateHistoryStartTs(timestamp)),
  )
  .add(sharedActions.updateCounters, (state, { counters, source, $feedback, $meta }) =>
    updateRegistries(state, getContext => {
      // Counters for a chat that the state did not hold before this action get undefined instead
      // of a context.
      const getKnownChat = (chatId: string) => (state.chats.has(chatId) ? getContext(chatId) : undefined);
      for (const update of counters) applyCounters(update, { getKnownChat, source, $feedback, $meta });
    }),
  )
  .add(sharedActions.updateEphemeral, (state, { message, $feedback }) =>
    updateRegistries(state, getContext => updateEphemeralMessage(getContext(message.chatId), message, $feedback)),
  )
  .add(sharedActions.removeChat, (state, { chatId }) => removeChats(state, [chatId]))
  .add(messagesActions.updateStatus, (state, { update }) =>
    updateRegistries(state, getContext => {
      const { chatId, messageId, timestamp, status, response, errorCode } = update;
      const context = getContext(chatId);
      // Resolves the local id to the timestamp registered for it; undefined lets the lookup below
      // fall through to the response.
      const pending = messageId === undefined ? undefined : context.fields.pendingIds.get(messageId);
      // The committed copy may have come before the answer.
      const message = context.getMessage(timestamp ?? pending ?? response?.messageInfo?.timestamp ?? 0);
      // Skips the write when nothing differs. An update without errorCode clears the code left by
      // an earlier failure.
      if (message && (message.ack !== status || message.errorCode !== errorCode)) {
        context.setMessage({ ...message, ack: status, errorCode });
      }
    }),
  )
  .add(messagesActions.remove, (state, { keys, force, $feedback }) =>
    updateRegistries(state, getContext => {
      for (const { chatId, timestamp } of keys) {
        const context = getContext(chatId);
        const message = context.getMessage(timestamp);
        // A key with no cached message is skipped, so it leaves no trace in $feedback either.
        if (!message) continue;
        removeMessage(context, message, force);
        // A message without a version is reported as settled whether or not force is set. One with
        // a version is reported as deleted only when force is off.
        if (!message.version) $feedback.settledMessages.add(message);
        if (!force && message.version) $feedback.deletedMessages.add({ chatId, timestamp });
      }
    }),
  )
  .add(messagesActions.updateEphemeral, (state, { list, $feedback }) =>
    updateRegistries(state, getContext => {
      for (const message of list) updateEphemeralMessage(getContext(message.chatId), message, $feedback);
    }),
  )
  .add(messagesActions.updateVote, (state, { data }) =>
    updateRegistries(state, getContext => {
      // With a parent, the poll sits inside a forwarded message: the parent names the message to
      // load, and data itself names the inner one to change.
      const key = data.parent ?? data;
      const context = getContext(key.chatId);
      const message = context.getMessage(key.timestamp);
      if (!message) return;
      if (!data.parent) {
        context.setMessage({ ...message, data: withVote(message.data, data) });
        return;
      }
      // Only the inner message with the same chat and timestamp is rebuilt; the others keep their
      // identity.
      const forwarded = message.forwarded?.map(inner =>
        inner.chatId === data.chatId && inner.timestamp === data.timestamp
          ? { ...inner, data: withVote(inner.data, data) }
          : inner,
      );
      context.setMessage({ ...message, forwarded });
    }),
  )
  .add(messagesActions.dropInvalidated, (state, { chats }) =>
    updateRegistries(state, getContext => {
      for (const { chatId, timestamps } of chats) {
        // Checked first so that getContext is not called for a chat the state does not hold.
        if (!state.chats.has(chatId)) continue;
        for (const timestamp of timestamps) getContext(chatId).deleteMessage(timestamp);
      }
    }),
  );
