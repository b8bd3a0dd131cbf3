/*
 * Joins the followed threads with their loading state into what the list needs: rows, a status and
 * a way to get more. If parent messages are loaded lazily, the rows come page by page from
 * useThreadPages once the list request has settled well; otherwise all items are given at once.
 */
import { useEffect, useMemo } from "react";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { threadsListTiming } from "#www/foundations/telemetry/threads-list-timing.ts";
import { RequestStatus } from "#www/state/slices/ui.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { isLazyThreadParentMessages } from "#www/state/sync/lazy-thread-parents.ts";
import { createThreadItemsSelector } from "./thread-list-items.ts";
import { type LoadingStatus, useThreadPages } from "./use-thread-pages.ts";

const statuses: Record<RequestStatus, LoadingStatus> = {
  [RequestStatus.PENDING]: "progress",
  [RequestStatus.ERROR]: "error",
};

/**
 * The selector remembers its last result, so it must outlive a render; a new one is made only when
 * the filter changes.
 */
const useThreadItems = (isUnreadOnly: boolean) =>
  useAppSelector(useMemo(() => createThreadItemsSelector(isUnreadOnly), [isUnreadOnly]));

const nothingToFetch = () => {};

export const useFollowedThreadsCount = (): number => useThreadItems(false).length;

/** The threads to show, and how far they are on their way. */
export function useThreadList(isUnreadFilterEnabled: boolean) {
  const request = useAppSelector(({ ui }) => ui.requestStatus.threadsList);
  // No request status means that no request is running or has failed.
  const threadListStatus = request ? statuses[request] : "ok";
  const items = useThreadItems(isUnreadFilterEnabled);
  const orgId = useAppSelector(getCurrentOrgId);
  // Paging waits for the list itself, as pages are cut from its items.
  const isLazy = isLazyThreadParentMessages() && threadListStatus === "ok";
  // The key parts the filtered list from the full one, and one organization from another, so that
  // none goes on from where another stopped.
  const pages = useThreadPages({
    listKey: `${isUnreadFilterEnabled ? "unread" : "all"}-${orgId}`,
    items,
    enabled: isLazy,
  });

  useEffect(() => {
    if (threadListStatus === "ok") threadsListTiming.onOpen();
    if (threadListStatus === "error") threadsListTiming.onError();
  }, [threadListStatus]);

  // The hooks above run in both modes, as hooks must; the choice is made only here.
  return {
    threads: isLazy ? pages.loadedThreads : items,
    loadingStatus: isLazy ? pages.loadingStatus : threadListStatus,
    fetchNext: isLazy ? pages.fetchNext : nothingToFetch,
  };
}
