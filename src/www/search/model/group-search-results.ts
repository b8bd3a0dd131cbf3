import type { SearchResults } from "#www/state/slices/search.ts";
import {
  type ChatResult,
  getResultItems,
  type MessageResult,
  type SearchRow,
  type UserResult,
} from "./search-result.ts";

const maxGlobalSearchChats = 10;

/** One's own chats first, then what the directory knows, then messages. */
export function groupSearchResults(
  results: SearchResults,
  isSubscribed: (result: UserResult | ChatResult) => boolean,
): SearchRow[] {
  const own: SearchRow[] = [];
  const others: SearchRow[] = [];
  for (const result of getResultItems<UserResult | ChatResult>(results, "users_and_chats")) {
    if (isSubscribed(result)) own.push(result);
    else if (others.length < maxGlobalSearchChats) others.push(result);
  }
  return [
    ...withTitle("common.search_result_users_and_chats", own),
    ...withTitle("common.search_result_global", others),
    ...withTitle("common.messages", getResultItems<MessageResult>(results, "messages")),
  ];
}

const withTitle = (textKey: string, rows: SearchRow[]): SearchRow[] =>
  rows.length > 0 ? [{ entity: "delimiter", textKey }, ...rows] : [];
