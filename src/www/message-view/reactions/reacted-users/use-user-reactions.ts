import { useInfiniteQuery } from "@tanstack/react-query";
import { useState } from "react";
import { tokenFromSignal } from "#shared/async/cancellation.ts";
import { getMessageUserReactions, getReactionsTotal, getReadsCount } from "#www/chats/model/message-reactions.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { getFirstPosition, getListedUsers, getNextPosition } from "./user-reactions-pages.ts";

const pageSize = 30;

function takeSnapshot(state: RootState, key: MessageKey, withReads: boolean) {
  const message = getMessage(state, key);
  return {
    versions: [message?.reactions?.version ?? 0, message?.readsVersion ?? 0],
    total: getReactionsTotal(message) + (withReads ? getReadsCount(message) : 0),
    known: getMessageUserReactions(message),
    inviteHash: getRequestInviteHash(state, key.chatId),
  };
}

/** Who reacted to a message and who read it, page by page. */
export function useUserReactions({ chatId, timestamp }: MessageKey, withReads: boolean) {
  const store = useAppStore();
  // What changes while the list is open does not begin it anew.
  const [{ versions, total, known, inviteHash }] = useState(() =>
    takeSnapshot(store.getState(), { chatId, timestamp }, withReads),
  );
  const first = getFirstPosition(withReads);
  const { data, fetchNextPage, hasNextPage, isFetching } = useInfiniteQuery({
    queryKey: ["message-user-reactions", chatId, timestamp, ...versions, withReads],
    queryFn: ({ pageParam, signal }) =>
      retry(() => messengerApi.getUserReactions({ chatId, timestamp, inviteHash, limit: pageSize, ...pageParam }), {
        cancelToken: tokenFromSignal(signal),
      }),
    initialPageParam: first,
    getNextPageParam: (_last, pages) => getNextPosition(pages, { total, withReads }),
    ...(known.length > 0 && {
      initialData: { pages: [{ userReactions: [...known], userReads: [] }], pageParams: [first] },
    }),
    refetchOnMount: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  return {
    items: getListedUsers(data?.pages ?? []),
    isFetching,
    fetchNext: () => {
      if (hasNextPage && !isFetching) void fetchNextPage();
    },
  };
}
