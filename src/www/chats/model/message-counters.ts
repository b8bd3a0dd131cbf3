/*
 * Shapes for numbers and side data that reach a message apart from its content. Records carry the
 * chat and timestamp of their message, which is how an update finds its target, and one update
 * bundles several lists of them.
 */
import type { PollResults } from "./message-content.ts";
import type { MessageKey, MessageReactions, MessageTranslation, UserRead } from "./message-record.ts";

/** Numbers of a message that change without an edit. */
export interface MessageCounters extends MessageKey {
  views: number;
  forwardCount: number;
  poll?: PollCounters | undefined;
  threadMessageCount: number;
  lastSeenByMeThreadMessageSeqNo: number;
  lastSeenByMeThreadMessageTimestamp: number;
  lastSeenByMeThreadMessageVersion: number;
  lastThreadMessageTimestamp: number;
  threadMentionTimestamps: number[];
  threadHistoryStartTimestamp: number;
  readsCount: number;
  readsVersion: number;
  showReadsCount: boolean;
  seenByPartnerMcs: number;
}

export interface PollCounters {
  results: PollResults;
  myChoices?: number[] | undefined;
}

export interface ReactionsRecord extends MessageReactions, MessageKey {
  myReaction?: number | undefined;
  /**
   * Read fields are optional here though required in MessageCounters, so absent means not told,
   * which differs from 0.
   */
  readsCount?: number;
  readsVersion?: number;
  showReadsCount?: boolean;
  seenByPartnerMcs?: number;
  recentUserReads?: UserRead[] | undefined;
}

export interface TranslationRecord extends MessageKey {
  translations: Record<string, MessageTranslation>;
}

/** One update of counters; `messages` may hold only the fields that changed. */
export interface CountersUpdate {
  /**
   * Partial alone would make chatId and timestamp optional too; the intersection with MessageKey
   * keeps them required.
   */
  messages: (MessageKey & Partial<MessageCounters>)[];
  chats: { chat_id: string; members_count?: number | undefined }[];
  reactions: ReactionsRecord[];
  conversations: { chat_id: string; last_seqno: number; last_timestamp: number }[];
  translations: TranslationRecord[];
}
