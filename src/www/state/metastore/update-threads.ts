/*
 * Maintains the map from a parent chat to its threads and tells later updaters which threads a
 * change of the parent affects. Changed threads are entered or taken out, and changed parents pass
 * their own change on to their threads through the feedback sets. Threads of deleted messages are
 * reported as removed.
 */
import { Map as ImmutableMap } from "immutable";
import { decodeThreadId, makeThreadId } from "#www/chats/model/chat-id.ts";
import { isChatMember } from "#www/chats/model/chat-model.ts";
import type { RootState } from "#www/state/types.ts";
import { type MetastoreUpdater, withMetastore } from "./metastore-update.ts";

type ThreadsByChat = RootState["metastore"]["threads"]["cache"];

/** Knows the threads of each chat; they follow the chat into other organisations and leave with it. */
export const updateThreads: MetastoreUpdater = (after, before, { $feedback }) => {
  const { changedChatIds, deletedMessages, removedThreadIds } = $feedback;
  let { cache } = after.metastore.threads;

  // Works on a copy, because the loop adds threads to the same set and would otherwise visit them
  // too.
  for (const chatId of [...changedChatIds]) {
    const thread = decodeThreadId(chatId);
    if (thread) {
      cache = updateThread(cache, thread, after.chats.has(chatId) ? chatId : undefined);
      continue;
    }
    const threads = cache.get(chatId);
    if (!threads) continue;
    const [chat, oldChat] = [after.chats.get(chatId), before.chats.get(chatId)];
    const [isMember, wasMember] = [isChatMember(chat), isChatMember(oldChat)];
    // Organisation lists are compared by reference, so a new list counts as a change even with
    // equal ids.
    if (isMember === wasMember && chat?.organization_ids === oldChat?.organization_ids) continue;
    for (const threadId of threads.values()) {
      // Makes the unread counters look at the thread again, although its own record did not
      // change.
      changedChatIds.add(threadId);
      $feedback.chatIdsWithOrganizationsChanged.add(threadId);
      if (!isMember) removedThreadIds.add(threadId);
    }
  }

  for (const key of deletedMessages) {
    const threadId = makeThreadId(key);
    if (after.chats.has(threadId)) removedThreadIds.add(threadId);
  }
  return cache === after.metastore.threads.cache ? after : withMetastore(after, { threads: { cache } });
};

function updateThread(
  cache: ThreadsByChat,
  { chatId, timestamp }: { chatId: string; timestamp: number },
  threadId: string | undefined,
): ThreadsByChat {
  const siblings = cache.get(chatId) ?? ImmutableMap<number, string>();
  if (threadId) return cache.set(chatId, siblings.set(timestamp, threadId));
  const remaining = siblings.delete(timestamp);
  // The parent's entry goes with its last thread, so no empty maps are left behind.
  return remaining.size > 0 ? cache.set(chatId, remaining) : cache.delete(chatId);
}
