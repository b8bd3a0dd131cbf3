/*
 * Turns one set of search results into the flat list of rows to be shown. People and chats are
 * split by whether their chat is subscribed, messages follow, and a group without rows leaves no
 * title behind.
 */
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import type { SearchResults } from "#www/state/slices/search.ts";
import type { RootState } from "#www/state/types.ts";
import {
  type ChatResult,
  getResultItems,
  type MessageResult,
  type SearchRow,
  type UserResult,
} from "./search-result.ts";

/**
 * Limits only the unsubscribed results; own chats and messages are not cut here.
 */
const maxGlobalSearchChats = 10;

/** One's own chats first, then what the directory knows, then messages. */
export function groupSearchResults(state: RootState, results: SearchResults): SearchRow[] {
  const own: SearchRow[] = [];
  const others: SearchRow[] = [];
  for (const result of getResultItems<UserResult | ChatResult>(results, "users_and_chats")) {
    // A person counts as own when the private chat with them is subscribed. The eleventh
    // unsubscribed result and those after it are dropped.
    if (isChatSubscribed(state, getChatIdOf(state, result))) own.push(result);
    else if (others.length < maxGlobalSearchChats) others.push(result);
  }
  return [
    ...withTitle("common.search_result_users_and_chats", own),
    ...withTitle("common.search_result_global", others),
    ...withTitle("common.messages", getResultItems<MessageResult>(results, "messages")),
  ];
}

const getChatIdOf = ({ authId }: RootState, result: UserResult | ChatResult): string =>
  result.entity === "chat" ? result.data.chat_id : makePrivateChatId(result.data.guid, authId);

const withTitle = (textKey: string, rows: SearchRow[]): SearchRow[] =>
  rows.length > 0 ? [{ entity: "delimiter", textKey }, ...rows] : [];
