/*
 * Supplies the paged list of people who reacted to or read a message, with a function to load
 * more. A snapshot of the message taken on mount provides the totals, the cache versions and the
 * users already known. Known users become the first page without a request; otherwise the first
 * page is fetched. After that, the pages so far and the totals decide where the next one begins,
 * or that there is none.
 */
import { useInfiniteQuery, useQueryClient } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { tokenFromSignal } from "#shared/async/cancellation.ts";
import { CountersFilter } from "#shared/protocol/wire-enums.ts";
import { getMessageUserReactions, getReactionsTotal, getReadsCount } from "#www/chats/model/message-reactions.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { limitQueryCache } from "#www/uikit/services/queries/limit-query-cache.ts";
import { getListedUsers, getNextPosition, type PagePosition } from "./user-reactions-pages.ts";

/**
 * First part of every query key here, by which the cache of these lists is limited and searched.
 */
const family = "message-user-reactions";

/**
 * A missing message yields versions of 0. Without withReads the total of reads is 0, so the paging
 * never goes on to readers.
 */
function takeSnapshot(state: RootState, key: MessageKey, withReads: boolean) {
  const message = getMessage(state, key);
  return {
    versions: [message?.reactions?.version ?? 0, message?.readsVersion ?? 0],
    totals: { reactions: getReactionsTotal(message), reads: withReads ? getReadsCount(message) : 0 },
    known: getMessageUserReactions(message),
    inviteHash: getRequestInviteHash(state, key.chatId),
  };
}

/** Who reacted to a message and who read it, page by page. */
export function useUserReactions({ chatId, timestamp }: MessageKey, withReads: boolean, limit: number) {
  const store = useAppStore();
  const queryClient = useQueryClient();
  // What changes while the list is open does not begin it anew.
  const [{ versions, totals, known, inviteHash }] = useState(() =>
    takeSnapshot(store.getState(), { chatId, timestamp }, withReads),
  );
  // The versions follow these four parts in the full key, so a list opened after the message got a
  // new version does not start from the old pages.
  const listKey = [family, chatId, timestamp, withReads];
  useEffect(() => {
    limitQueryCache(family, 50);
    // What was listed before somebody reacted or read is of no use any more.
    const [reactionsVersion, readsVersion] = versions;
    queryClient.removeQueries({
      queryKey: [family, chatId, timestamp, withReads],
      predicate: ({ queryKey }) => queryKey[4] !== reactionsVersion && queryKey[5] !== readsVersion,
    });
  }, [queryClient, chatId, timestamp, withReads, versions]);
  // The three refetch switches keep loaded pages as they are. A refetch of an infinite query would
  // request all its pages again and could shift the list under the reader.
  const { data, fetchNextPage, hasNextPage, isFetching } = useInfiniteQuery({
    queryKey: [...listKey, ...versions],
    // Failures are retried without limit, so the query does not end in an error by itself; the
    // query's signal is what stops the attempts.
    queryFn: ({ pageParam, signal }) =>
      retry(() => messengerApi.getUserReactions({ chatId, timestamp, inviteHash, limit, ...pageParam }), {
        retryCount: Number.POSITIVE_INFINITY,
        cancelToken: tokenFromSignal(signal),
      }),
    initialPageParam: { mode: withReads ? CountersFilter.ALL : CountersFilter.ONLY_REACTIONS } as PagePosition,
    // The mode is that of the last page. Known users count as a page of reactions only, even with
    // withReads: if 2 of 3 are known, the next page continues after the second, and if all 3 are,
    // it starts with the readers.
    getNextPageParam: (_last, pages, { mode }) => getNextPosition(pages, mode, totals),
    ...(known.length > 0 && {
      initialData: {
        pages: [{ userReactions: [...known], userReads: [] }],
        pageParams: [{ mode: CountersFilter.ONLY_REACTIONS }],
      },
    }),
    refetchOnMount: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  return {
    items: getListedUsers(data?.pages ?? []),
    isFetching,
    // The end of the list may call this repeatedly while it is in view; the guard keeps requests
    // from overlapping and stops after the last page.
    fetchNext: () => {
      if (hasNextPage && !isFetching) void fetchNextPage();
    },
  };
}
