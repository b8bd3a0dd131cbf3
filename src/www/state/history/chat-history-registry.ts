import { Map as ImmutableMap } from "immutable";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";

/** What the last update did to a chat's messages; lists follow it instead of comparing whole histories. */
export interface HistoryChanges {
  newTs: readonly number[];
  deletedTs: readonly number[];
  /** Local timestamps whose message now stands elsewhere. */
  invalidatedTs: readonly number[];
  lastTimestamp: number | undefined;
  newEphemeralTs: readonly number[];
  removeEphemeralTs: readonly number[];
}

/** The known messages of one chat, chained by their neighbours; timestamps in microseconds. */
export interface ChatHistoryRegistry {
  cache: ImmutableMap<number, MessageRecord>;
  /** Timestamp of a missing message to that of the message after it. */
  holes: ImmutableMap<number, number>;
  /** The user's messages on their way, in the order of sending. */
  sendQueue: readonly number[];
  /** Message id to the timestamp of its local copy. */
  pendingIds: ImmutableMap<string, number>;
  /** Messages at or before it are cleared. */
  historyStartTs: number;
  /** The newest confirmed message that exists. */
  lastKnownTimestamp: number;
  /** The newest confirmed message held here. */
  lastTimestamp: number;
  /** Timestamp of a message to those of the ephemeral messages shown after it, ascending. */
  ephemeralMessages: ImmutableMap<number, readonly number[]>;
  changes: HistoryChanges;
}

export interface InvalidatedTimestamps {
  chatId: string;
  timestamps: readonly number[];
}

export interface MessagesState {
  chats: ImmutableMap<string, ChatHistoryRegistry>;
  /** The newest message over all chats. */
  upperBorder: number;
  invalidatedTsByChats?: readonly InvalidatedTimestamps[] | undefined;
  /** Messages held over all chats. */
  cachedCount: number;
}

export const getStoredMessage = (
  { chats }: MessagesState,
  { chatId, timestamp }: MessageKey,
): MessageRecord | undefined => chats.get(chatId)?.cache.get(timestamp);

/** What was not sent exists nowhere else, so its chat has to stay. */
export const hasUnsentMessages = ({ chats }: MessagesState, chatId: string): boolean =>
  (chats.get(chatId)?.sendQueue.length ?? 0) > 0;

export const emptySendQueue: readonly number[] = [];

export const emptyChanges: HistoryChanges = {
  newTs: [],
  deletedTs: [],
  invalidatedTs: [],
  lastTimestamp: undefined,
  newEphemeralTs: [],
  removeEphemeralTs: [],
};

export const emptyRegistry: ChatHistoryRegistry = {
  cache: ImmutableMap(),
  holes: ImmutableMap(),
  sendQueue: emptySendQueue,
  pendingIds: ImmutableMap(),
  historyStartTs: 0,
  lastKnownTimestamp: 0,
  lastTimestamp: 0,
  ephemeralMessages: ImmutableMap(),
  changes: emptyChanges,
};
