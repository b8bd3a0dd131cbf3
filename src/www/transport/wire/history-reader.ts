/*
 * Turns the backend's history answer into the records the client stores. Control runs from
 * normalizeHistory, which takes one chat at a time, through readMessages and
 * deserializeHistoryMessage, which picks a reader by the kind of the message, to
 * deserializeConversation, which puts the messages into the history record. Failures are caught at
 * two levels: a message that throws is reported and skipped while its neighbours stay, and an
 * error elsewhere in a chat is reported before the loop goes on to the next chat.
 */
import type { HistoryAnswer, WireChatHistory, WireHistoryEntry } from "#shared/protocol/history.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { HistoryRecord } from "#www/chats/model/conversation-record.ts";
import { type MessageRecord, MessageType } from "#www/chats/model/message-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { deserializeChat } from "./chat-readers.ts";
import { readMessageBase } from "./message-base.ts";
import { omitAbsent } from "./omit-absent.ts";
import { deserializePlainMessage } from "./plain-message-reader.ts";
import { reportMalformed } from "./report-malformed.ts";
import { deserializeSystemMessage } from "./system-message-reader.ts";
import { deserializeUser } from "./user-readers.ts";

export interface HistoryReadOptions {
  /** The answer says nothing of what is the user's own: what they read, what they approved. */
  personalFieldsDropped?: boolean;
  /**
   * Without this, mentionsTs is absent from the record; with it, the field is there even when the
   * backend sends no mentions, as an empty list.
   */
  withMentionTsMcs?: boolean;
  enableNestedForwards?: boolean;
  /**
   * Only a result of exactly false skips a chat; with no filter every chat that has an id is read.
   */
  filter?: ((history: WireChatHistory) => boolean) | undefined;
}

export interface NormalizedHistory {
  histories: HistoryRecord[];
  chats: ChatRecord[];
  /** The other sides of the private chats. */
  users: UserRecord[];
  /**
   * The highest LastTsMcs among the chats read, or 0 when there were none.
   */
  maxHistoryTimestamp: number;
}

/** A message of a kind that this client does not know keeps its place in the history. */
function readUnknownMessage({ ServerMessageInfo: info }: ServerMessage): MessageRecord {
  // There is no payload to take an id from, so the timestamp stands in: 1000 gives "unknown-1000",
  // a missing one "unknown-0".
  const messageId = `unknown-${info?.Timestamp ?? 0}`;
  return readMessageBase({ type: MessageType.UNKNOWN, chatId: "", messageId }, info);
}

export function deserializeHistoryMessage(
  entry: WireHistoryEntry,
  chatId: string,
  enableNestedForwards = false,
): MessageRecord {
  const { ServerMessage = {} } = entry;
  const kinds = ServerMessage.ClientMessage ?? {};
  // Plain is tested first, so it wins if an entry carries both kinds.
  let message: MessageRecord;
  if (kinds.Plain) message = deserializePlainMessage(ServerMessage, false, enableNestedForwards);
  else if (kinds.SystemMessage) message = deserializeSystemMessage(ServerMessage);
  else message = readUnknownMessage(ServerMessage);
  // The history knows which chat it belongs to, so its id replaces the one the reader took from
  // the payload, or the empty one of an unknown message.
  message.chatId = chatId;
  return message;
}

function readMessages(history: WireChatHistory, enableNestedForwards: boolean): MessageRecord[] {
  const messages: MessageRecord[] = [];
  for (const entry of history.Messages ?? []) {
    try {
      // An entry without a timestamp, or with 0, is passed over without a report.
      if (entry.ServerMessage?.ServerMessageInfo?.Timestamp) {
        messages.push(deserializeHistoryMessage(entry, history.ChatId ?? "", enableNestedForwards));
      }
    } catch (error) {
      reportMalformed("history message", error);
    }
  }
  return messages;
}

export function deserializeConversation(
  history: WireChatHistory,
  { personalFieldsDropped = false, withMentionTsMcs = false }: HistoryReadOptions = {},
  messages: MessageRecord[] = [],
): HistoryRecord {
  // Counters and timestamps with a fallback of 0 are set even if the backend leaves them out,
  // while the other fields stay absent and so cannot overwrite known values in a merge.
  return omitAbsent<HistoryRecord>({
    chat_id: history.ChatId ?? "",
    last_edit_timestamp: history.LastEditTsMcs,
    last_seen_timestamp: history.LastSeenTsMcs,
    last_seen_by_me_timestamp: history.LastSeenByMeTsMcs,
    last_seen_seqno: history.LastSeenSeqNo,
    last_seen_by_me_seqno: history.LastSeenByMeSeqNo,
    last_timestamp: history.LastTsMcs ?? 0,
    last_seqno: history.LastSeqNo ?? 0,
    last_seen_by_me_version: history.LastSeenByMeVersion2 ?? history.LastSeenByMeVersion,
    approximate_online_user_count: history.ApproximateOnlineUserCount,
    approved_by_me: personalFieldsDropped ? undefined : history.ApprovedByMe,
    historyStartTs: history.HistoryStartTsMcs ?? 0,
    mentionsTs: withMentionTsMcs ? (history.MentionTsMcs ?? []) : undefined,
    messages,
  });
}

/** Everything that a history answer tells, as records of the client. A chat that cannot be read is left out. */
export function normalizeHistory({ Chats = [] }: HistoryAnswer, options: HistoryReadOptions = {}): NormalizedHistory {
  const result: NormalizedHistory = { histories: [], chats: [], users: [], maxHistoryTimestamp: 0 };
  for (const history of Chats) {
    if (!history.ChatId || options.filter?.(history) === false) continue;
    try {
      const chat = deserializeChat(history);
      const messages = readMessages(history, options.enableNestedForwards ?? false);
      // The chat, the messages and this record are all read before the first push, so an error in
      // any of them adds nothing to the result.
      result.histories.push(deserializeConversation(history, options, messages));
      if (chat) result.chats.push(chat);
      if (history.PartnerInfo?.Guid) result.users.push(deserializeUser(history.PartnerInfo));
      result.maxHistoryTimestamp = Math.max(result.maxHistoryTimestamp, history.LastTsMcs ?? 0);
    } catch (error) {
      reportMalformed("chat history", error);
    }
  }
  return result;
}
