/*
 * Loads a chat's members through an infinite query and hands them on as one flat list.
 */
import { keepPreviousData, useInfiniteQuery } from "@tanstack/react-query";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

const pageSize = 50;

/** The people in a chat, page by page. */
export function useChatMembers(chatId: string) {
  // Part of the query key, so a new version of the chat loads the members afresh.
  const version = useAppSelector(state => getChat(state, chatId)?.version);
  const { data, ...query } = useInfiniteQuery({
    queryKey: ["chat-members", chatId, version],
    queryFn: ({ pageParam }) =>
      registryApi.getChatMembers({ chat_id: chatId, limit: pageSize, ...(pageParam && { guid_offset: pageParam }) }),
    initialPageParam: "",
    // A page of 37 is the last; a full page of 50 gives its last guid as the next offset.
    getNextPageParam: ({ users }) => (users.length < pageSize ? undefined : users.at(-1)?.guid),
    placeholderData: keepPreviousData,
  });
  return { members: data?.pages.flatMap(({ users }) => users) ?? [], ...query };
}
