import type { Marker } from "#www/chats/model/markers.ts";

/** Shared with the search feed, which draws the recent searches. */
export const ChatListRowType = {
  CHAT: 0,
  RECOMMENDED_CHAT: 1,
  PROMO_CHAT: 2,
  SEPARATOR: 3,
  NOTIFICATION: 4,
  RECOMMENDED_CHAT_HEADER: 5,
  RECOMMENDED_CONTACTS: 6,
  RECENT_SEARCH: 7,
  RECENT_SEARCH_THREE_LINES: 8,
  RECENT_SEARCH_FOUR_LINES: 9,
  RECENT_SEARCH_HEADER: 10,
} as const;
export type ChatListRowType = (typeof ChatListRowType)[keyof typeof ChatListRowType];

/** One row of the chat list. */
export interface ChatListItem {
  type: ChatListRowType;
  /** Chat id, or a fixed id for rows that are no chats. */
  id: string;
  /** The sort key, microseconds. */
  time: number;
  isSeparator: boolean;
  compact: boolean;
  markers?: Marker[] | undefined;
  pinned?: boolean;
  /** Of recommended chats. */
  inviteHash?: string | undefined;
  /** 1 to 9 on the first rows. */
  hotKeyIndex?: number;
}

const makeFixedRow = (type: ChatListRowType, id: string, compact: boolean): ChatListItem => ({
  type,
  id,
  time: 0,
  isSeparator: true,
  compact,
});

/** Made once for each look, so that lists can compare rows by identity. */
const makeFixedRows = (type: ChatListRowType, id: string) => {
  const [normal, compact] = [makeFixedRow(type, id, false), makeFixedRow(type, id, true)];
  return (isCompact: boolean): ChatListItem => (isCompact ? compact : normal);
};

export const getSeparatorRow = makeFixedRows(ChatListRowType.SEPARATOR, "");
export const getRecentSearchHeaderRow = makeFixedRows(ChatListRowType.RECENT_SEARCH_HEADER, "recent_search_header");
export const getRecommendedHeaderRow = makeFixedRows(
  ChatListRowType.RECOMMENDED_CHAT_HEADER,
  "recommended_chats_header",
);
