/*
 * Builds the selector behind the thread list, with or without the filter for unread threads. Two
 * checks keep the result stable: unchanged inputs skip the building, and an equal outcome gives
 * back the former array, so subscribers see no change.
 */
import isEqual from "fast-deep-equal";
import { arraysEqual } from "#shared/values/collections.ts";
import type { ChatListItem } from "#www/chats/list/chat-list-item.ts";
import { buildChatListItems } from "#www/chats/list/chat-list-items.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { hasUnreadThreadMessages } from "#www/chats/selectors/thread-selectors.ts";
import type { RootState } from "#www/state/types.ts";

/**
 * A chat record without thread data counts as read.
 */
const isUnread = ({ chat_id, threadData }: ChatRecord, state: RootState): boolean =>
  !!threadData && hasUnreadThreadMessages(state, chat_id, threadData);

/**
 * The parts of the state that the list is taken to depend on. A change anywhere else does not
 * rebuild it, so a new input of the list has to be added here too.
 */
const getSources = ({ authId, chats, conversations, currentOrgId, messages, metastore, users }: RootState) => [
  chats,
  conversations,
  messages,
  metastore.threads,
  currentOrgId,
  users.get(authId),
];

/** The threads that the user follows, the latest news first. The same list comes back while none of them changed. */
export function createThreadItemsSelector(isUnreadOnly: boolean): (state: RootState) => readonly ChatListItem[] {
  // Belongs to one selector, so callers must keep the selector between calls to profit from it.
  // The empty start never equals the six sources, and the first call builds.
  let sources: readonly unknown[] = [];
  let items: readonly ChatListItem[] = [];
  return state => {
    const current = getSources(state);
    if (arraysEqual(sources, current)) return items;
    sources = current;
    const found = buildChatListItems(state, {
      includeOnlyThreads: true,
      includePinnedChats: false,
      ...(isUnreadOnly && { chatListFilter: isUnread }),
    });
    // A new message can change the sources and still leave the items equal; the old array then
    // stays.
    items = isEqual(found, items) ? items : found;
    return items;
  };
}
