import type { PollCounters } from "#www/chats/model/message-counters.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { Attachment } from "#www/chats/model/shared-media.ts";
import type { ContactRecord } from "#www/chats/model/user-record.ts";
import type { BucketsState } from "#www/state/slices/buckets.ts";
import type { StoredCompose } from "#www/state/slices/compose.ts";
import type { EmojiState } from "#www/state/slices/emoji.ts";
import type { RecentSearchState } from "#www/state/slices/recent-search.ts";

export interface StoredDownload {
  messageId: string;
  /** File names by file id. */
  files: Record<string, string>;
  /** Milliseconds: the last change. */
  date?: number;
}

export interface StoredCounters {
  chat_id: string;
  timestamp: number;
  date: number;
  views: number;
  poll?: PollCounters | undefined;
  threadMessageCount?: number | undefined;
}

export interface StoredContacts {
  byId: Record<string, ContactRecord>;
  maxVersion: number;
}

/** Single records, each under its own key. */
export interface StoredState {
  contacts: StoredContacts;
  buckets: BucketsState;
  emoji: EmojiState;
  recentSearch: RecentSearchState;
}

export type StoredDraft = StoredCompose;

/** An operation that the backend has not answered; the next start completes it. */
export interface StoredAction<Type extends string = string, Value = unknown> {
  id: string;
  type: Type;
  value: Value;
}

/** With the files that the backend does not have yet. */
export type UnsentMessage = MessageRecord & { files?: readonly Attachment[] };
