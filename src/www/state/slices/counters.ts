/*
 * Keeps view, poll and thread numbers per message, fed by the stored counters, by counter updates
 * and by messages that arrive in threads. All three sources end in updateCounter, which lets
 * numbers only grow and polls only move to a higher version, so the order of arrival doesn't
 * matter for the numbers. When nothing grows, the same state object is returned.
 */
import { Map as ImmutableMap } from "immutable";
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import type { PollCounters } from "#www/chats/model/message-counters.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** Numbers of a message that may be newer than the message held. */
export interface CounterEntry {
  views: number;
  poll: PollCounters | undefined;
  threadMessageCount: number;
  lastThreadMessageTimestamp: number;
}

/** By chat and message timestamp. */
export type CountersState = ImmutableMap<string, ImmutableMap<number, CounterEntry>>;

/**
 * Any number may be left out; updateCounter then keeps what it holds, or starts from the empty
 * entry.
 */
export type StoredCounter = { chat_id: string; timestamp: number } & {
  [Name in keyof CounterEntry]?: CounterEntry[Name] | undefined;
};

const counters = createActionNamespace("counters");

export const countersActions = {
  init: counters.createAction("init", (stored: StoredCounter[]) => ({ stored })),
};

/**
 * No poll counts as version 0, so an incoming poll must have a version above 0 to be taken where
 * none is held.
 */
export const getPollVersion = (poll: PollCounters | undefined): number => poll?.results.version ?? 0;

export const isPollNewer = (current: PollCounters | undefined, incoming: PollCounters | undefined): boolean =>
  getPollVersion(incoming) > getPollVersion(current);

/** Looks only at the first entry: the answers of one poll change together. */
export function hasNewerPollStatus(current: Record<string, number>, incoming: Record<string, number>): boolean {
  const first = Object.entries(incoming)[0];
  // An empty answer is never newer, while a key not yet known always is.
  if (!first) return false;
  const [key, status] = first;
  const known = current[key];
  return known === undefined || status > known;
}

const emptyEntry: CounterEntry = { views: 0, poll: undefined, threadMessageCount: 0, lastThreadMessageTimestamp: 0 };
const noCounters: ImmutableMap<number, CounterEntry> = ImmutableMap();

function updateCounter(
  state: CountersState,
  { chatId, timestamp }: MessageKey,
  incoming: { [Name in keyof CounterEntry]?: CounterEntry[Name] | undefined },
): CountersState {
  // Both levels fall back to empty values, so a chat or message met for the first time needs no
  // setup.
  const ofChat = state.get(chatId, noCounters);
  const known = ofChat.get(timestamp);
  const entry = known ?? emptyEntry;
  // With 10 views held, an incoming 7 leaves 10 and an incoming 12 gives 12; a missing number
  // counts as 0 and so changes nothing.
  const next: CounterEntry = {
    views: Math.max(entry.views, incoming.views ?? 0),
    threadMessageCount: Math.max(entry.threadMessageCount, incoming.threadMessageCount ?? 0),
    lastThreadMessageTimestamp: Math.max(entry.lastThreadMessageTimestamp, incoming.lastThreadMessageTimestamp ?? 0),
    poll: isPollNewer(entry.poll, incoming.poll) ? incoming.poll : entry.poll,
  };
  // Needs a known entry, so the first numbers of a message are stored even if they are all zero.
  // The poll is compared by identity, which is enough because the old object is kept unless a
  // newer one replaces it.
  const unchanged =
    known &&
    next.views === known.views &&
    next.poll === known.poll &&
    next.threadMessageCount === known.threadMessageCount &&
    next.lastThreadMessageTimestamp === known.lastThreadMessageTimestamp;
  return unchanged ? state : state.set(chatId, ofChat.set(timestamp, next));
}

export const countersReducer = createSliceReducer<CountersState>(ImmutableMap())
  .add(countersActions.init, (state, { stored }) =>
    stored.reduce(
      (next, { chat_id, timestamp, ...counter }) => updateCounter(next, { chatId: chat_id, timestamp }, counter),
      state,
    ),
  )
  .add(sharedActions.updateCounters, (state, { counters }) => {
    let next = state;
    for (const { messages } of counters) {
      // The message serves both as the key and as the source of the numbers.
      for (const message of messages) next = updateCounter(next, message, message);
    }
    return next;
  })
  .add(sharedActions.replaceMessages, (state, { messages }) => {
    let next = state;
    for (const { chatId, seqno, timestamp } of messages) {
      const parent = decodeThreadId(chatId);
      if (parent && seqno) {
        // The seqno within the thread serves as its message count: a thread message with seqno 5
        // raises the parent's count to at least 5.
        next = updateCounter(next, parent, { threadMessageCount: seqno, lastThreadMessageTimestamp: timestamp });
      }
    }
    return next;
  });
