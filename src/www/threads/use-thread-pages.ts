/*
 * Pages through a list of threads that is already in the store, fetching the parent messages for
 * each page. The query caches only the time of the last thread of each page; the messages go to
 * the store through threadParentLoader. The loaded rows are cut anew from the current items down
 * to the last of these times, so a new thread on top shows without shifting the pages.
 */
import { useInfiniteQuery } from "@tanstack/react-query";
import { useCallback, useMemo } from "react";
import { createCancelTokenSource } from "#shared/async/cancellation.ts";
import type { ChatListItem } from "#www/chats/list/chat-list-item.ts";
import { hasThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import { findKnownEnd, getLoadedItems, getNextPage } from "./thread-pages.ts";
import { threadParentLoader } from "./thread-parent-loader.ts";

export type LoadingStatus = "idle" | "progress" | "error" | "ok";

interface ThreadPagesOptions {
  /** Each list keeps its own pages. */
  listKey: string;
  items: readonly ChatListItem[];
  enabled: boolean;
}

/** Loads the messages that threads are about as the reader gets to them. */
export function useThreadPages({ listKey, items, enabled }: ThreadPagesOptions) {
  const store = useAppStore();
  const { data, status, hasNextPage, isFetching, fetchNextPage } = useInfiniteQuery({
    queryKey: ["thread_list", listKey, enabled],
    // pageParam is the time after which the page begins. Infinity, the first one, lies above any
    // thread, so that page starts at the top.
    async queryFn({ pageParam, signal }) {
      const page = getNextPage(items, pageParam);
      const source = createCancelTokenSource();
      // Passes the abort of the query on to the loader, which takes a cancel source and not a
      // signal.
      signal.addEventListener("abort", () => source.cancel(), { once: true });
      const ids = page.map(({ id }) => id);
      if (ids.length > 0) await threadParentLoader.request(ids, source);
      // An empty page ends at 0, below which no thread is expected, so getLoadedItems then gives
      // back all items.
      return page.at(-1)?.time ?? 0;
    },
    // Threads whose messages are in the store count as a loaded first page, and showing them needs
    // no request. If the very first is missing, undefined lets the query fetch from the top.
    initialData() {
      const end = findKnownEnd(items, id => hasThreadParentMessage(store.getState(), id));
      return end === undefined ? undefined : { pages: [end], pageParams: [Number.POSITIVE_INFINITY] };
    },
    initialPageParam: Number.POSITIVE_INFINITY,
    // Undefined tells the query that there is no next page.
    getNextPageParam: time => (getNextPage(items, time).length > 0 ? time : undefined),
    enabled: enabled && items.length > 0,
    retry: true,
    staleTime: Number.POSITIVE_INFINITY,
    refetchOnMount: false,
    refetchOnReconnect: false,
    refetchOnWindowFocus: false,
  });
  const fetchNext = useCallback(() => {
    // A fetch that is running already is left to finish instead of being started over.
    if (hasNextPage) void fetchNextPage({ cancelRefetch: false });
  }, [hasNextPage, fetchNextPage]);

  // Undefined before the first page is there, which makes the loaded list empty.
  const loadedUntil = data?.pages.at(-1);
  const loadedThreads = useMemo(() => getLoadedItems(items, loadedUntil), [items, loadedUntil]);
  const restStatus: LoadingStatus = hasNextPage ? "idle" : "ok";
  const settledStatus: LoadingStatus = status === "error" ? "error" : restStatus;
  // A running fetch hides a former error, and an error comes before "idle", which means that more
  // can be fetched. With no items the query is off and the status is "ok".
  return { loadedThreads, fetchNext, loadingStatus: isFetching ? "progress" : settledStatus };
}
