import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { DispatchedAction } from "#www/state/toolkit/actions.ts";
import { isActionOf, reduceActions } from "#www/state/toolkit/actions.ts";
import type { RootState } from "#www/state/types.ts";
import type { ChatOrder } from "./metastore.ts";
import { type MetastoreUpdater, withMetastore } from "./metastore-update.ts";

/** From here on sorting everything once is cheaper than moving the chats one by one. */
const maxMoves = 32;

type Times = ChatOrder["times"];

const compare = (times: Times, a: string, b: string) =>
  (times.get(b) ?? 0) - (times.get(a) ?? 0) || (a < b ? -1 : Number(a > b));

/** Where the chat stands in the sorted list, or would stand. */
function findPlace(ids: readonly string[], times: Times, chatId: string): number {
  let [low, high] = [0, ids.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (compare(times, ids[middle] ?? "", chatId) < 0) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** 0 for a chat without anything to show: never written in, or cleared. */
function getTime(state: RootState, chatId: string): number | undefined {
  if (!state.chats.has(chatId)) return undefined;
  const registry = state.messages.chats.get(chatId);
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
        for (const { chat_id } of part.histories ?? []) chatIds.push(chat_id);
      }
      return chatIds;
    },
    [],
  );

export const updateChatOrder: MetastoreUpdater = (after, _before, action) => {
  const { $feedback } = action;
  const { order } = after.metastore;
  const moved = new Map<string, number | undefined>();
  const check = (chatId: string) => {
    const time = getTime(after, chatId);
    if (time !== order.times.get(chatId) && !isThreadId(chatId)) moved.set(chatId, time);
  };
  for (const { chatId } of $feedback.lastMessageSent) check(chatId);
  for (const chatId of $feedback.loadedLastMessageChatIds) check(chatId);
  for (const chatId of findHistories(action)) check(chatId);
  for (const chatId of $feedback.addedChatIds) check(chatId);
  for (const chatId of $feedback.removedChats) check(chatId);
  if (moved.size === 0) return after;

  const times = order.times.withMutations(next => {
    for (const [chatId, time] of moved) {
      if (time === undefined) next.delete(chatId);
      else next.set(chatId, time);
    }
  });
  if (moved.size > maxMoves) {
    const ids = [...times.keys()].sort((a, b) => compare(times, a, b));
    return withMetastore(after, { order: { ids, times } });
  }

  const ids = [...order.ids];
  let placed = order.times;
  for (const [chatId, time] of moved) {
    if (placed.has(chatId)) ids.splice(findPlace(ids, placed, chatId), 1);
    placed = time === undefined ? placed.delete(chatId) : placed.set(chatId, time);
    if (time !== undefined) ids.splice(findPlace(ids, placed, chatId), 0, chatId);
  }
  return withMetastore(after, { order: { ids, times } });
};
