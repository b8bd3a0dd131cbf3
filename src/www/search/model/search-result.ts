/*
 * Defines what search can find and the rows it is listed in, told apart by their entity. Helpers
 * read one kind of result out of the stored results and give a row its key.
 */
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import type { SearchResults } from "#www/state/slices/search.ts";

export type UserResult = { entity: "user"; data: UserRecord };
export type ChatResult = { entity: "chat"; data: ChatRecord; member_count?: number };
export type MessageResult = { entity: "message"; data: MessageRecord };
export type SearchResult = UserResult | ChatResult | MessageResult;

/** Title of a group of results. */
export interface SearchDelimiter {
  entity: "delimiter";
  textKey: string;
}

export type SearchRow = SearchResult | SearchDelimiter;

/**
 * The cast checks nothing, so the caller must name the type that fits the kind. A kind without
 * results gives an empty list.
 */
export const getResultItems = <Result extends SearchResult>(results: SearchResults, kind: string): Result[] =>
  (results[kind]?.items ?? []) as unknown as Result[];

export function getSearchRowKey(row: SearchRow, index: number): string {
  switch (row.entity) {
    case "chat":
      return `chat${row.data.chat_id}`;
    case "user":
      return `user${row.data.guid}`;
    case "message":
      // Without a messageId the timestamp alone follows the prefix.
      return `message${row.data.messageId ?? ""}${row.data.timestamp}`;
    default:
      // A title has no id, so its place serves: at index 0 the key is delimiter0.
      return row.entity + index;
  }
}
