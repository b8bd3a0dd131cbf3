import { Map as ImmutableMap, type Set as ImmutableSet } from "immutable";
import type { FolderMeta } from "#www/chats/model/folder-model.ts";
import { ChatOrder } from "./chat-order.ts";

/** A fresh one tells that its container changed. */
export type UpdateToken = object;

export interface FolderChatEntry {
  /** Unread messages. */
  counter: number;
}

export type FolderChats = ImmutableMap<string, FolderChatEntry>;

export interface CustomFolderIndex {
  chats: FolderChats;
  meta: FolderMeta;
  updateToken: UpdateToken | undefined;
}

export interface MainFolderIndex {
  chats: FolderChats;
  excludedFolders: readonly string[] | undefined;
  updateToken: UpdateToken | undefined;
}

export interface FolderIndex {
  main: MainFolderIndex;
  customFolders: ImmutableMap<string, CustomFolderIndex>;
}

export interface UnreadTotals {
  /** All unread messages. */
  total: number;
  /** Chats that are not muted and hold something unread. */
  chatsCount: number;
  /** Unread messages of chats that are not muted. */
  unmuted: number;
  /** The same of threads alone. */
  threadsUnmuted: number;
}

export interface OrganizationUnread extends UnreadTotals {
  /** Counts only chats of the namespaces that the page was asked to count. */
  filteredByNS: UnreadTotals;
}

export interface UnreadCounters {
  byChatId: ImmutableMap<string, number>;
  byOrg: ImmutableMap<number, OrganizationUnread>;
  updateToken: UpdateToken | undefined;
}

export interface OrganizationMentions {
  threads: ImmutableSet<string>;
  chats: ImmutableSet<string>;
  updateToken: UpdateToken | undefined;
}

/** Answers that would be slow to compute from all chats; each dispatch adjusts what it changed. */
export interface MetastoreState {
  /** Parent chat to its threads by the timestamp of the parent message. */
  threads: { cache: ImmutableMap<string, ImmutableMap<number, string>> };
  folders: { byOrg: ImmutableMap<number, FolderIndex> };
  unreadCounters: UnreadCounters;
  mentions: { byOrg: ImmutableMap<number, OrganizationMentions> };
  /** Of the chats that are not threads. */
  order: ChatOrder;
}

export const emptyMetastore: MetastoreState = {
  threads: { cache: ImmutableMap() },
  folders: { byOrg: ImmutableMap() },
  unreadCounters: { byChatId: ImmutableMap(), byOrg: ImmutableMap(), updateToken: undefined },
  mentions: { byOrg: ImmutableMap() },
  order: ChatOrder.empty,
};
