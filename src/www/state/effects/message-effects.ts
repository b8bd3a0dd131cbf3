/*
 * Follow-up work for store actions that touched messages. An effect learns what happened from the
 * action with its `$feedback` and `$meta`, or by comparing the state before and after, and then
 * turns to what lies outside the reducers: caches, typing marks, listeners, logs or storage.
 * Dropping local copies, settling received messages and writing ephemeral ones are put off through
 * `taskScheduler`, with the values captured as the action passes; the other effects act at once.
 */
import { getMessageKeyString } from "#www/chats/model/message-key.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { removedMessageKeysCache } from "#www/state/controllers/named-caches.ts";
import { typingStore } from "#www/state/controllers/typing-store.ts";
import { emitImportanceChanges } from "#www/state/importance-changes.ts";
import { getEphemeralMessagesSync } from "#www/state/persistence/ephemeral-messages-sync.ts";
import { forcedTranslations } from "#www/state/persistence/forced-translations.ts";
import { forgetUnsentMessage, keepUnsentMessage } from "#www/state/persistence/unsent-messages.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { isActionOf, isCombinedAction, reduceActions } from "#www/state/toolkit/actions.ts";
import type { Effect } from "./effect.ts";
import { lastMessagesChangedSignal } from "./last-message-signal.ts";

/** Lists still show the local copy while they take over the committed one. */
export const dropReplacedLocalMessages: Effect = (_action, after, before, _getState, dispatch) => {
  const invalidated = after.messages.invalidatedTsByChats;
  // The same list can stand in the state over many actions, so only a new reference counts.
  // Without this check each later action would plan another drop of the same messages.
  if (!invalidated?.length || invalidated === before.messages.invalidatedTsByChats) return;
  const drop = () => {
    for (const { chatId, timestamps } of invalidated) {
      for (const timestamp of timestamps) {
        const key: MessageKey = { chatId, timestamp };
        // The keys are noted before the dispatch, so whoever reacts to the removal already finds
        // them in the cache.
        removedMessageKeysCache.add(getMessageKeyString(key), key);
      }
    }
    dispatch(messagesActions.dropInvalidated(invalidated));
  };
  taskScheduler.delayed(drop, { timeout: 100 });
};

/** Who has written is no longer typing, and an edited message has a text of its own again. */
export const settleReceivedMessages: Effect = (action, _after, _before) => {
  // With nobody typing and no forced text there is nothing to settle, and the messages need not be
  // gathered.
  const isNeeded = typingStore.hasTypists || action.$meta.forcedTextMessages.size > 0;
  if (!isNeeded || !(isCombinedAction(action) || isActionOf(sharedActions.replaceMessages, action))) return;
  // A combined action may carry several replacements among its parts. Their messages are joined in
  // the order of the parts, and parts of another kind leave the list as it is.
  const messages = reduceActions<typeof action, readonly MessageRecord[]>(
    [action],
    (found, part) => (isActionOf(sharedActions.replaceMessages, part) ? [...found, ...part.messages] : found),
    [],
  );
  if (messages.length === 0) return;
  const settle = () => {
    typingStore.removeEach(messages.map(({ chatId, from }) => ({ chat_id: chatId, guid: from.guid })));
    forcedTranslations.updateTranslations(messages);
  };
  taskScheduler.delayed(settle, { timeout: 0 });
};

export const emitImportance: Effect = action => {
  if (action.$feedback.importanceMessagesChanged.size > 0) emitImportanceChanges(action);
};

/** The backend has decided on a message that this client is still editing. */
export const cancelOvertakenEdits: Effect = ({ $feedback, $meta }) => {
  const { editedMessages, deletedMessages } = $feedback;
  if (editedMessages.size === 0 || $meta.proactiveEditions.size === 0) return;
  for (const { chatId, timestamp } of [...editedMessages, ...deletedMessages]) {
    // An edit is cancelled only if this very message, by chat and timestamp, is being edited here.
    if ($meta.proactiveEditions.get(chatId)?.has(timestamp)) $meta.cancelEditAction(chatId, timestamp);
  }
};

export const signalLastMessages: Effect = ({ $feedback }, { conversations }) => {
  if (!lastMessagesChangedSignal.hasListeners()) return;
  const { editedMessages, deletedMessages, lastMessageSent, loadedLastMessageChatIds } = $feedback;
  // A copy, since chats are added below and the set in the feedback has to stay as it was.
  const chatIds = new Set(loadedLastMessageChatIds);
  for (const keys of [editedMessages, deletedMessages, lastMessageSent]) {
    for (const { chatId, timestamp } of keys) {
      // Compared with the conversation as it is after the action: with a `last_timestamp` of 9000,
      // an edit of the message at 7000 does not add the chat.
      if (conversations.get(chatId)?.last_timestamp === timestamp) chatIds.add(chatId);
    }
  }
  // The signal goes out even when no chat was found, so listeners have to cope with an empty set.
  lastMessagesChangedSignal.dispatch(chatIds);
};

export const logMissingReactions: Effect = ({ $feedback }, after) => {
  if ($feedback.missingReactions.size === 0 || !getExperimentFlag(after, "enableMissingReactionsLogging", false))
    return;
  for (const entry of $feedback.missingReactions) {
    if (entry.source) logAppError(new Error("Missing reactions"), { level: "info", additional: { ...entry } });
  }
};

/** Until the backend has them, they are to outlive the page. */
export const storeUnsentMessages: Effect = ({ $feedback: { queuedMessages, settledMessages } }) => {
  // Queued messages come first, so that for one both queued and settled by the same action the
  // call to forget it comes last.
  for (const message of queuedMessages) keepUnsentMessage(message);
  for (const message of settledMessages) {
    forgetUnsentMessage(message.messageId);
    statePorts.releaseFiles(message);
  }
};

export const storeEphemeralMessages: Effect = ({ $feedback }) => {
  const { updatedEphemeralMessages, deletedEphemeralMessages } = $feedback;
  if (updatedEphemeralMessages.size === 0 && deletedEphemeralMessages.size === 0) return;
  const store = () => {
    // Looked up when the task runs, not when it is planned. Without a sync object the changes are
    // passed over.
    const sync = getEphemeralMessagesSync();
    for (const message of updatedEphemeralMessages) void sync?.update(message);
    for (const { messageId } of deletedEphemeralMessages) if (messageId) void sync?.delete(messageId);
  };
  taskScheduler.delayed(store, { timeout: 0 });
};
