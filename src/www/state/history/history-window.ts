import type { Map as ImmutableMap } from "immutable";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { ChatHistoryRegistry } from "./chat-history-registry.ts";

type Cache = ImmutableMap<number, MessageRecord>;

export type MessageFilter = (message: MessageRecord, cache: Cache, historyStartTs: number) => boolean;

/** Messages around a place in the history: `offset` newer ones, the rest of `limit` up to it. */
export interface WindowQuery {
  maxTimestamp: number;
  minTimestamp?: number | undefined;
  limit?: number | undefined;
  offset?: number | undefined;
  /** Leaves out the message at `maxTimestamp` itself. */
  exclude?: boolean | undefined;
  filter?: MessageFilter | undefined;
}

export interface HistoryWindow {
  /** Oldest first. */
  timestamps: readonly number[];
  /** The outermost messages that were looked at, whether the filter took them or not. */
  beginTs: number;
  endTs: number;
  isFirst: boolean;
  isLast: boolean;
  /** Messages taken at or before the place, and after it. */
  head: number;
  tail: number;
  /** All that was asked for, or all that exists. */
  isFulfilled: boolean;
}

const emptyWindow: HistoryWindow = {
  timestamps: [],
  beginTs: 0,
  endTs: 0,
  isFirst: false,
  isLast: false,
  head: 0,
  tail: 0,
  isFulfilled: false,
};

type WindowSource = Pick<ChatHistoryRegistry, "cache" | "ephemeralMessages" | "historyStartTs"> & {
  lastTimestamp: number;
};

/** An ephemeral message is no link of the chain: the walk begins at its neighbour. */
function findStart(cache: Cache, timestamp: number): MessageRecord | undefined {
  const message = cache.get(timestamp);
  if (!message?.isEphemeral) return message;
  const previous = cache.get(message.prevTimestamp ?? 0);
  return cache.get(previous?.nextTimestamp ?? 0) ?? previous;
}

export function collectHistoryWindow(source: WindowSource, query: WindowQuery): HistoryWindow {
  const { cache, ephemeralMessages, historyStartTs, lastTimestamp } = source;
  const { maxTimestamp, minTimestamp = 0, limit = 0, offset = 0, exclude, filter } = query;
  const start = findStart(cache, maxTimestamp);
  if (!start) return emptyWindow;
  const passes = (message: MessageRecord) => !filter || filter(message, cache, historyStartTs);
  const getFollowers = (timestamp: number) => ephemeralMessages.get(timestamp) ?? [];

  const newer: number[] = [];
  let tail = 0;
  let last = start;
  while (tail < offset) {
    const next = cache.get(last.nextTimestamp ?? 0);
    if (!next) break;
    last = next;
    if (!passes(next)) continue;
    newer.push(next.timestamp, ...getFollowers(next.timestamp));
    tail += 1;
  }
  const isLast = last.timestamp === lastTimestamp;
  const budget = limit - offset + (isLast ? offset - tail : 0);

  const older: number[] = [];
  let head = 0;
  let first = start;
  let isAtBound = false;
  let message = exclude ? cache.get(start.prevTimestamp ?? 0) : start;
  while (message && head < budget) {
    const { timestamp, prevTimestamp = 0 } = message;
    isAtBound = timestamp <= historyStartTs || timestamp <= minTimestamp;
    if (isAtBound) break;
    first = message;
    if (passes(message)) {
      older.push(...getFollowers(timestamp).toReversed(), timestamp);
      head += 1;
    }
    message = cache.get(prevTimestamp);
  }
  const previous = first.prevTimestamp ?? 0;
  const isFirst = previous <= historyStartTs;
  const isBackFulfilled = head >= budget || isFirst || isAtBound || previous <= minTimestamp;
  return {
    timestamps: [...older.toReversed(), ...newer],
    beginTs: first.timestamp,
    endTs: last.timestamp,
    isFirst,
    isLast,
    head,
    tail,
    isFulfilled: (tail >= offset || isLast) && isBackFulfilled,
  };
}
