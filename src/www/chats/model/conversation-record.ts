import type { HistoryAnchor } from "./history-anchor.ts";
import type { MessageRecord } from "./message-record.ts";

/** How far a chat's history goes and how far it was read; timestamps in microseconds. */
export interface ConversationRecord {
  chat_id: string;
  last_timestamp: number;
  last_seqno: number;
  last_edit_timestamp?: number | undefined;
  prev_last_edit_timestamp?: number | undefined;
  commited_last_edit_timestamp?: number | undefined;
  /** What others have read. */
  last_seen_timestamp?: number | undefined;
  last_seen_seqno?: number | undefined;
  last_seen_by_me_timestamp?: number | undefined;
  last_seen_by_me_seqno?: number | undefined;
  last_seen_by_me_version?: number | undefined;
  approximate_online_user_count?: number | undefined;
  approved_by_me?: boolean | undefined;
  historyStartTs?: number | undefined;
  mentionsTs?: number[] | undefined;
  /** Where the reader left the list. */
  anchor?: HistoryAnchor | undefined;
  unread?: number | undefined;
}

/** A conversation as the backend answers it, with the messages asked for, oldest first. */
export interface HistoryRecord extends ConversationRecord {
  messages: MessageRecord[];
}
