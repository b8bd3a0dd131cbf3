/*
 * Tells which thread is open, what is unread in threads and which message a thread hangs on. The
 * unread checks merge the thread's conversation with the state kept on its parent message. The
 * unread count rests on a walk over the cached thread ids: forEachCachedThread does the walking,
 * forEachThreadInScope narrows it to the current organisation, and getThreadsUnreadCount remembers
 * the result.
 */
import type { ChatRecord, ThreadData } from "#www/chats/model/chat-record.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { mergeSeenStates, type SeenState } from "#www/chats/model/seen-state.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { isChatInOrganization } from "#www/state/metastore/chat-organizations.ts";
import type { UnreadCounters } from "#www/state/metastore/metastore.ts";
import type { RootState } from "#www/state/types.ts";
import { getCurrentOrgId } from "./chat-organizations.ts";
import { getChat } from "./chat-selectors.ts";
import { getConversation } from "./conversation-selectors.ts";
import { getMessage } from "./message-selectors.ts";

const isThreadsListEnabled = (): boolean => !!getStaticFlag("enableThreadsList", false);

export const getActiveThread = (state: RootState): ChatRecord | undefined =>
  getChat(state, state.threads.activeThreadId);

/** What the message that began the thread tells of it may be newer than the thread's own record, and the reverse. */
function readThread(state: RootState, threadId: string, threadData: ThreadData) {
  const conversation = getConversation(state, threadId);
  // `threadData` doubles as the key of the parent message. When that message is not stored, the
  // conversation alone decides what was seen.
  const threadState = getMessage(state, threadData)?.threadState;
  const seen: SeenState = mergeSeenStates(
    conversation,
    threadState && {
      lastSeenByMeVersion: threadState.lastSeenByMeVersion,
      lastSeenByMeSeqNo: threadState.lastSeenByMeSeqNo,
      lastSeenByMeTsMcs: threadState.lastSeenByMeTsMcs,
    },
  );
  return { conversation, threadState, seen };
}

export function hasUnreadThreadMentions(state: RootState, threadId: string, threadData: ThreadData): boolean {
  if (!isThreadsListEnabled()) {
    return false;
  }
  const { conversation, threadState, seen } = readThread(state, threadId, threadData);
  // The last entry is taken as the newest, so both lists have to be in ascending order; a missing
  // or empty one counts as 0. With mentions at 100 and 300 and everything seen up to 200, the
  // answer is true.
  const newest = Math.max(threadState?.mentionTsMcs.at(-1) ?? 0, conversation?.mentionsTs?.at(-1) ?? 0);
  return newest > seen.lastSeenByMeTsMcs;
}

export function hasUnreadThreadMessages(state: RootState, threadId: string, threadData: ThreadData): boolean {
  const { conversation, threadState, seen } = readThread(state, threadId, threadData);
  // Without a conversation the answer is false, even when the parent message knows of newer
  // messages. If the parent says 7, the conversation 5 and 6 was seen, then 7 > 6 makes the thread
  // unread.
  return (
    isThreadsListEnabled() &&
    !!conversation &&
    Math.max(threadState?.lastSeqNo ?? 0, conversation.last_seqno) > seen.lastSeenByMeSeqNo
  );
}

/** Ends a walk over threads. */
export const stopWalk = "break";
type Visit<Parent> = (thread: ChatRecord, parent: Parent) => typeof stopWalk | undefined;

/** Walks the known threads chat by chat; `chooseChat` answers nothing for chats whose threads are left out. */
export function forEachCachedThread<Parent>(
  state: RootState,
  visit: Visit<Parent>,
  chooseChat: (chatId: string) => Parent | undefined,
): void {
  for (const [chatId, threadIds] of state.metastore.threads.cache) {
    const parent = chooseChat(chatId);
    // Only undefined leaves a chat out; any other falsy parent would still be walked.
    if (parent === undefined) {
      continue;
    }
    for (const threadId of threadIds.values()) {
      const thread = getChat(state, threadId);
      // `stopWalk` returns from the whole function, so it ends the walk over the remaining chats
      // too.
      if (thread && visit(thread, parent) === stopWalk) {
        return;
      }
    }
  }
}

/** The threads of the current organisation. */
export function forEachThreadInScope(state: RootState, visit: Visit<ChatRecord>): void {
  const isWorkplace = !!getStaticFlag("enableWorkplace", false);
  // Without the workplace flag every cached chat that is in the store is in scope.
  forEachCachedThread(state, visit, chatId => {
    const parent = getChat(state, chatId);
    const isInScope = parent && (!isWorkplace || isChatInOrganization(state, parent, getCurrentOrgId(state)));
    return isInScope ? parent : undefined;
  });
}

/**
 * The weak key lets a count go together with its counters object. This relies on the counters
 * being replaced, not changed in place, when something is read or comes in.
 */
const unreadThreads = new WeakMap<UnreadCounters, Pick<RootState, "chats"> & { orgId: number; count: number }>();

/** The chat list asks at every change of the store; threads are counted when something was read or came in. */
export function getThreadsUnreadCount(state: RootState): number {
  const { chats } = state;
  const { unreadCounters } = state.metastore;
  const orgId = getCurrentOrgId(state);
  const known = unreadThreads.get(unreadCounters);
  // The `chats` object is compared too, because the walk depends on which threads and parents are
  // stored. Only one result is kept for each counters object, so switching to another organisation
  // and back counts again.
  if (known?.orgId === orgId && known.chats === chats) return known.count;
  let count = 0;
  forEachThreadInScope(state, ({ chat_id }) => {
    if (unreadCounters.byChatId.has(chat_id)) count += 1;
    return undefined;
  });
  unreadThreads.set(unreadCounters, { chats, orgId, count });
  return count;
}

/** The message that the thread is about. */
export function getThreadParentMessage(state: RootState, threadId: string): MessageRecord | undefined {
  const chat = getChat(state, threadId);
  // The stored message is preferred, and the copy on the chat record serves when it is not there.
  // A chat without `threadData` gives undefined.
  return chat?.threadData && (getMessage(state, chat.threadData) ?? chat.threadParentMessage);
}

export const hasThreadParentMessage = (state: RootState, chatId: string): boolean =>
  getThreadParentMessage(state, chatId) !== undefined;

/**
 * A thread counts as loaded once its parent message can be found, so this is false for an ordinary
 * chat.
 */
export const isLoadedThread = (state: RootState, chatId: string): boolean => hasThreadParentMessage(state, chatId);
