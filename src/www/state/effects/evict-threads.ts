/*
 * Limits how many threads stay in the store merely because they were opened. Each opened thread
 * enters a cache of the 50 used last; one that drops out is removed after a delay, unless it is
 * open, has unsent messages or belongs to a chat that the user is a member of.
 */
import { isChatMember } from "#www/chats/model/chat-model.ts";
import { LruCache } from "#www/foundations/collections/lru-cache.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { hasUnsentMessages } from "#www/state/history/chat-history-registry.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppDispatch, GetState } from "#www/state/types.ts";
import type { Effect } from "./effect.ts";

const maxThreads = 50;
const removalDelay = 100;

/** Threads that were only looked into do not stay for ever; those that the user follows do. */
export function createThreadEviction(): Effect {
  const opened = new LruCache<string, { getState: GetState; dispatch: AppDispatch }>({ maxCacheSize: maxThreads });
  opened.onInvalidated.addListener(({ key: threadId, value: { getState, dispatch } }) => {
    const remove = () => {
      // Read when the delay is over and not when the thread dropped out: it may have been opened
      // again or got an unsent message meanwhile.
      const { chats, threads, messages } = getState();
      const thread = chats.get(threadId);
      const parent = thread?.threadData && chats.get(thread.threadData.chatId);
      const isNeeded = threadId === threads.activeThreadId || hasUnsentMessages(messages, threadId);
      if (!isNeeded && !isChatMember(thread, parent)) dispatch(sharedActions.removeChat(threadId));
    };
    taskScheduler.delayed(remove, { timeout: removalDelay });
  });
  return (_action, after, before, getState, dispatch) => {
    const { activeThreadId } = after.threads;
    // Only a change of the active thread counts, so further actions in an open thread do not add
    // it again.
    const isOpened = activeThreadId !== undefined && activeThreadId !== before.threads.activeThreadId;
    if (isOpened && after.chats.has(activeThreadId)) opened.add(activeThreadId, { getState, dispatch });
  };
}
