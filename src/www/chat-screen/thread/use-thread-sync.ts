/*
 * Keeps an open thread level with the chat it belongs to: once the parent's stored relations
 * version is higher than the thread's, it dispatches a sync up to the parent's version.
 */
import { useEffect } from "react";
import { syncThread } from "#www/chats/commands/resolve-thread.ts";
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";

const debug = createDebugLogger("ThreadContainer");

/** What the user may do in the thread changes with the chat that it belongs to. */
export function useThreadSync(threadId: string | undefined): void {
  const dispatch = useAppDispatch();
  const parentId = threadId && decodeThreadId(threadId)?.chatId;
  const version = useAppSelector(state => getChat(state, threadId)?.relations.version ?? 0);
  const parentVersion = useAppSelector(state => getChat(state, parentId)?.relations.version ?? 0);
  useEffect(() => {
    // A version of 0 is also what an unknown thread reads as, so there is nothing to compare yet.
    // A thread at 3 under a parent at 5 is synced to 5; at 5 and 5 nothing happens.
    if (!threadId || version === 0 || parentVersion <= version) return;
    debug("useThreadSync [%s] update from [%d] to [%d]", threadId, version, parentVersion);
    void dispatch(syncThread(threadId, parentVersion));
  }, [dispatch, threadId, version, parentVersion]);
}
