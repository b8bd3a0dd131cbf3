import { arraysEqual } from "#shared/values/collections.ts";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { MessageHighlight } from "#www/message-view/context/message-list-controller.tsx";
import type { ChatHistoryRegistry } from "#www/state/history/chat-history-registry.ts";

/** The line between what was read and what is new. */
export interface UnreadMarker {
  /** The last message that was seen. */
  readonly timestamp: number;
  /** New messages when the line was drawn. */
  readonly count: number;
}

export interface MessageListState {
  /** Of the rows, oldest first; the last `pending` of them wait to be sent. */
  readonly timestamps: readonly number[];
  readonly isFirst: boolean;
  readonly isLast: boolean;
  readonly pending: number;
  readonly isLoading: boolean;
  /** The part of the history that the rows cover. */
  readonly beginTs: number;
  readonly endTs: number;
  readonly anchor?: HistoryAnchor | undefined;
  readonly unreadMarker?: UnreadMarker | undefined;
  /** Apart from the anchor, so that its end does not move the list again. */
  readonly highlight?: MessageHighlight | undefined;
}

export const initialListState: MessageListState = {
  timestamps: [],
  isFirst: false,
  isLast: false,
  pending: 0,
  isLoading: true,
  beginTs: 0,
  endTs: 0,
};

export const emptyListState: MessageListState = { ...initialListState, isFirst: true, isLast: true, isLoading: false };

/** The new state, or parts of the old one where they say the same: rows compare them by identity. */
export function keepUnchanged(previous: MessageListState, next: MessageListState): MessageListState {
  const timestamps = arraysEqual(previous.timestamps, next.timestamps) ? previous.timestamps : next.timestamps;
  const keys = Object.keys(next) as (keyof MessageListState)[];
  const isSame = keys.every(key => key === "timestamps" || previous[key] === next[key]);
  const isGone = Object.keys(previous).some(key => !(key in next));
  return isSame && !isGone && timestamps === previous.timestamps ? previous : { ...next, timestamps };
}

/** Which messages of the history have a row. */
export const hasRow = (message: MessageRecord, _cache: unknown, historyStartTs: number): boolean =>
  !message.deleted && message.timestamp > historyStartTs;

/** Two neighbours between which a row is missing, whether its message is held here or not. */
export function hasGap({ cache, historyStartTs }: ChatHistoryRegistry, before: number, timestamp: number): boolean {
  let previous = cache.get(timestamp)?.prevTimestamp ?? 0;
  while (previous > before) {
    const message = cache.get(previous);
    if (!message || hasRow(message, cache, historyStartTs)) return true;
    previous = message.prevTimestamp ?? 0;
  }
  return false;
}

/** An anchor whose message has no row goes to the nearest older one, or to the first. */
export function moveToRow(anchor: HistoryAnchor, timestamps: readonly number[]): HistoryAnchor {
  if (timestamps.length === 0 || timestamps.includes(anchor.timestamp)) return anchor;
  const older = timestamps.findLast(timestamp => timestamp < anchor.timestamp);
  return older === undefined
    ? { ...anchor, timestamp: timestamps[0] ?? anchor.timestamp, offset: 0 }
    : { ...anchor, timestamp: older };
}

export function withoutDeletedRows(state: MessageListState, registry: ChatHistoryRegistry): MessageListState {
  const stays = (timestamp: number) => {
    const message = registry.cache.get(timestamp);
    return message !== undefined && hasRow(message, registry.cache, registry.historyStartTs);
  };
  const timestamps = state.timestamps.filter(stays);
  const pending = state.timestamps.slice(state.timestamps.length - state.pending).filter(stays).length;
  return { ...state, timestamps, pending };
}

/** What stays when the list begins anew. */
export const pickMarks = ({ unreadMarker, highlight }: MessageListState) => ({ unreadMarker, highlight });
