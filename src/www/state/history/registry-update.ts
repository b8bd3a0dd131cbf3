/*
 * Collects the changes of one update and publishes them in a single new state. updateRegistries
 * hands the body one RegistryContext per chat, created on first request, so later steps see what
 * earlier ones wrote. The context works on a mutable copy of the cache and a shallow copy of the
 * registry, and the previous state stays untouched. When the body ends, changed and new chats get
 * a fresh registry, and the totals over all chats are adjusted.
 */
import type { Map as ImmutableMap } from "immutable";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import {
  type ChatHistoryRegistry,
  emptyChanges,
  emptyRegistry,
  emptySendQueue,
  type HistoryChanges,
  type InvalidatedTimestamps,
  type MessagesState,
} from "./chat-history-registry.ts";

type ChangedTimestamps = Exclude<keyof HistoryChanges, "lastTimestamp">;

/** One chat's registry while an update works on it. */
export class RegistryContext {
  readonly chatId: string;
  readonly cache: ImmutableMap<number, MessageRecord>;
  /** A copy of the registry; its messages are changed in `cache` until the update is published. */
  readonly fields: ChatHistoryRegistry;
  /** Most lists stay the empty ones that all chats share: at the start there are thousands of chats. */
  readonly changes: HistoryChanges = { ...emptyChanges };
  /**
   * Decides whether the registry is published. Notes, holes and pending entries do not set it, so
   * for a known chat they must go together with a change that does, such as setMessage.
   */
  isUpdated = false;

  constructor(
    chatId: string,
    readonly before: ChatHistoryRegistry | undefined,
  ) {
    const registry = before ?? emptyRegistry;
    this.chatId = chatId;
    // A mutable copy lets many messages be written without a new map for each; this is also why
    // the results of `set` and `delete` can be ignored.
    this.cache = registry.cache.asMutable();
    this.fields = { ...registry };
  }

  getMessage(timestamp: number): MessageRecord | undefined {
    return this.cache.get(timestamp);
  }

  setMessage(message: MessageRecord): void {
    this.cache.set(message.timestamp, message);
    this.isUpdated = true;
  }

  deleteMessage(timestamp: number): void {
    this.cache.delete(timestamp);
    this.isUpdated = true;
  }

  note(change: ChangedTimestamps, timestamp: number): void {
    // A new array is needed because the initial one is shared by all chats, and a push would
    // change it for each of them.
    this.changes[change] = [...this.changes[change], timestamp];
  }

  addHole(timestamp: number, next: number): void {
    this.fields.holes = this.fields.holes.set(timestamp, next);
  }

  addPending(messageId: string, timestamp: number): void {
    this.fields.pendingIds = this.fields.pendingIds.set(messageId, timestamp);
    this.fields.sendQueue = [...this.fields.sendQueue, timestamp];
  }

  removePending(messageId: string, timestamp: number): void {
    this.fields.pendingIds = this.fields.pendingIds.delete(messageId);
    const sendQueue = this.fields.sendQueue.filter(queued => queued !== timestamp);
    // Going back to the shared empty queue keeps its identity stable, so an emptied queue equals
    // one that was never used.
    this.fields.sendQueue = sendQueue.length > 0 ? sendQueue : emptySendQueue;
  }

  updateHistoryStartTs(timestamp: number | undefined): void {
    if (!timestamp || timestamp <= this.fields.historyStartTs) return;
    this.fields.historyStartTs = timestamp;
    this.isUpdated = true;
  }

  updateLastKnownTimestamp(timestamp: number | undefined, feedback: Feedback): void {
    // The mark only moves forward, so an older message reports no new last one.
    if (!timestamp || timestamp <= this.fields.lastKnownTimestamp) return;
    this.fields.lastKnownTimestamp = timestamp;
    this.changes.lastTimestamp = timestamp;
    this.isUpdated = true;
    feedback.lastMessageSent.push({ chatId: this.chatId, timestamp });
  }

  finish(): ChatHistoryRegistry {
    // Ends the mutable phase; messages set on this context afterwards would not reach the
    // published registry.
    this.fields.cache = this.cache.asImmutable();
    this.fields.changes = this.changes;
    return this.fields;
  }
}

export type GetContext = (chatId: string) => RegistryContext;

/** Runs the body over the chats that it asks for, then publishes what it changed in one new state. */
export function updateRegistries(state: MessagesState, body: (getContext: GetContext) => void): MessagesState {
  const contexts = new Map<string, RegistryContext>();
  const known = state.chats;
  body(chatId => {
    let context = contexts.get(chatId);
    if (!context) {
      context = new RegistryContext(chatId, known.get(chatId));
      contexts.set(chatId, context);
    }
    return context;
  });

  const invalidated: InvalidatedTimestamps[] = [];
  let { upperBorder, cachedCount } = state;
  const chats = known.withMutations(next => {
    for (const [chatId, context] of contexts) {
      const { before } = context;
      upperBorder = Math.max(upperBorder, context.fields.lastTimestamp);
      const { invalidatedTs } = context.changes;
      if (invalidatedTs.length > 0) invalidated.push({ chatId, timestamps: invalidatedTs });
      if (context.isUpdated || !before) {
        const registry = context.finish();
        // Only the difference is added, so 2 messages before and 1 after change the total by -1
        // without counting other chats.
        cachedCount += registry.cache.size - (before?.cache.size ?? 0);
        next.set(chatId, registry);
      } else if (before.changes !== emptyChanges) {
        // The chat was asked for but not changed; its notes from an earlier update are cleared so
        // that they are not taken for new ones.
        next.set(chatId, { ...before, changes: emptyChanges });
      }
    }
  });
  // The invalidated list covers this update alone: it is left out when empty and not carried over
  // from the old state.
  return {
    chats,
    upperBorder,
    cachedCount,
    ...(invalidated.length > 0 && { invalidatedTsByChats: invalidated }),
  };
}
