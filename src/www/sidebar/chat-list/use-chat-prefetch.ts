/*
 * Turns reports of visible chats into prefetches. Each report restarts a timer of half a second,
 * so only the latest one counts; when it runs out, the first ten ids go to the prefetcher. That
 * skips chats it already remembers and spaces the requests, using the store and the scheduler
 * handed to it here.
 */
import { useCallback, useEffect, useRef, useState } from "react";
import { isOnline } from "#www/foundations/connection/network-status-watcher.ts";
import { scheduleHooks } from "#www/foundations/scheduler/schedule-hooks.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { createHistoryRequest } from "#www/state/history/history-request.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import { ChatPrefetcher } from "./chat-prefetcher.ts";

const maxPrefetchedAtOnce = 10;
const restBeforePrefetch = 500;

/** Fetches the first chats on screen once scrolling has come to rest. */
export function useChatPrefetch(): (visibleChatIds: string[]) => void {
  const store = useAppStore();
  // The initializer runs once per mounted component, so the memory of fetched chats outlives
  // renders.
  const [prefetcher] = useState(
    () =>
      new ChatPrefetcher({
        isOffline: () => !isOnline(),
        // A timestamp of 0 becomes undefined as well. The prefetcher then gives up on the chat and
        // forgets it, so that a later report can try again.
        getAnchorTimestamp: chatId => store.getState().messages.chats.get(chatId)?.lastKnownTimestamp || undefined,
        requestHistory: request =>
          new Promise(resolve => createHistoryRequest(store, "prefetch", request).populate(resolve)),
        plan: (job, delay, onCancel) =>
          void taskScheduler.delayed(
            job,
            { timeout: delay },
            scheduleHooks.cancelInOffline,
            scheduleHooks.onCancel(onCancel),
          ),
      }),
  );
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  return useCallback(
    chatIds => {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => {
        for (const chatId of chatIds.slice(0, maxPrefetchedAtOnce)) prefetcher.prefetchChat(chatId);
      }, restBeforePrefetch);
    },
    [prefetcher],
  );
}
