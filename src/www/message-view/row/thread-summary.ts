/*
 * Gathers the number of replies and two unread flags for the thread of a message, all from one
 * state. The result is a new object on each call, so subscribers need a shallow comparison.
 */
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getThreadRepliesCount } from "#www/chats/selectors/message-permissions.ts";
import { hasUnreadThreadMentions, hasUnreadThreadMessages } from "#www/chats/selectors/thread-selectors.ts";
import type { RootState } from "#www/state/types.ts";

/** What the badge of a thread tells. News are only for those who follow it. */
export function getThreadSummary(state: RootState, message: MessageRecord) {
  const threadId = makeThreadId(message);
  // Without a subscription both flags are false and the unread selectors are not even called; the
  // count is given regardless.
  const isFollowed = isChatSubscribed(state, threadId);
  return {
    count: getThreadRepliesCount(state, message),
    hasUnreadMentions: isFollowed && hasUnreadThreadMentions(state, threadId, message),
    hasUnreadMessages: isFollowed && hasUnreadThreadMessages(state, threadId, message),
  };
}
