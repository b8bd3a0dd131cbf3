/*
 * Keeps the order of chats up to date by asking again for the time of those chats that a dispatch
 * may have moved. The candidates come from the feedback of the dispatch and from actions that set
 * the start of a history. Their times are read from the state after it and handed to the order,
 * which answers with itself when nothing moved.
 */
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { type DispatchedAction, isActionOf, reduceActions } from "#www/state/toolkit/actions.ts";
import type { RootState } from "#www/state/types.ts";
import { type MetastoreUpdater, withMetastore } from "./metastore-update.ts";

/** 0 for a chat without anything to show: never written in, or cleared. */
function getTime(state: RootState, chatId: string): number | undefined {
  // Undefined means that the chat has no place in the order at all, while 0 keeps it there, behind
  // chats with a time.
  if (isThreadId(chatId) || !state.chats.has(chatId)) return undefined;
  const registry = state.messages.chats.get(chatId);
  // Equal times count as cleared: with a last message at 12000 and a history that starts at 12000,
  // the result is 0.
  if (!registry || registry.lastKnownTimestamp <= registry.historyStartTs) return 0;
  const hasMessage = registry.lastTimestamp > 0 || getStaticFlag("lazyChatLastMessages", false);
  return hasMessage ? registry.lastKnownTimestamp : 0;
}

/** Chats whose history may have been cleared. */
const findHistories = (action: DispatchedAction): string[] =>
  reduceActions<DispatchedAction, string[]>(
    [action],
    (chatIds, part) => {
      if (isActionOf(sharedActions.updateHistoryStartTs, part)) chatIds.push(part.chatId);
      if (isActionOf(sharedActions.updateHistory, part)) {
        // A start of 0 or a missing one clears nothing and is passed over.
        for (const { chat_id, historyStartTs } of part.histories ?? []) if (historyStartTs) chatIds.push(chat_id);
      }
      return chatIds;
    },
    [],
  );

/** Chats that are new are named once, although their first message also counts as news. */
function findCandidates(action: DispatchedAction): string[] {
  const { addedChatIds, lastMessageSent, loadedLastMessageChatIds, removedChats } = action.$feedback;
  const chatIds = [...addedChatIds, ...removedChats, ...findHistories(action)];
  for (const { chatId } of lastMessageSent) if (!addedChatIds.has(chatId)) chatIds.push(chatId);
  for (const chatId of loadedLastMessageChatIds) if (!addedChatIds.has(chatId)) chatIds.push(chatId);
  return chatIds;
}

export const updateChatOrder: MetastoreUpdater = (after, _before, action) => {
  const { order } = after.metastore;
  // The times come from the state after, so a removed chat yields undefined and drops out.
  const next = order.update(findCandidates(action), chatId => getTime(after, chatId));
  return next === order ? after : withMetastore(after, { order: next });
};
