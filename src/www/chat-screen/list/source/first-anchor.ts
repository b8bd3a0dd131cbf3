import type { ConversationRecord } from "#www/chats/model/conversation-record.ts";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import type { ChatHistoryRegistry } from "#www/state/history/chat-history-registry.ts";
import type { UnreadMarker } from "./list-state.ts";

export const hasUnreadMessages = ({ last_seqno, last_seen_by_me_seqno }: ConversationRecord): boolean =>
  last_seqno > 0 && last_seqno !== last_seen_by_me_seqno;

export const getUnreadMarker = (
  { historyStartTs }: ChatHistoryRegistry,
  { last_seqno, last_seen_by_me_seqno = 0, last_seen_by_me_timestamp = 0 }: ConversationRecord,
): UnreadMarker => ({
  timestamp: Math.max(last_seen_by_me_timestamp, historyStartTs),
  count: Math.max(0, last_seqno - last_seen_by_me_seqno),
});

/** Where a chat opens: at the place where the reader left it, at the first new message, or at the newest. */
export function getFirstAnchor(
  registry: ChatHistoryRegistry,
  { anchor }: ConversationRecord,
  unreadMarker: UnreadMarker | undefined,
): HistoryAnchor {
  const isLost = anchor && isLocalTimestamp(anchor.timestamp) && !registry.cache.has(anchor.timestamp);
  if (anchor && !isLost) return anchor;
  if (!unreadMarker) {
    // What could not be sent stands below the newest message that the backend knows.
    return { timestamp: registry.lastKnownTimestamp, offset: registry.sendQueue.length, align: "bottom", soft: true };
  }
  const { timestamp } = unreadMarker;
  return { timestamp, offset: timestamp <= registry.historyStartTs ? 0 : 1, align: "top" };
}
