/*
 * Builds the chats, messages and histories that tests put into the store, with defaults that any
 * caller can override field by field. Ids, timestamps and sequence numbers all derive from one
 * index, so records made separately still fit together.
 */
import { withChatDefaults } from "#www/chats/model/chat-model.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { ChatRole } from "#www/chats/model/chat-rights.ts";
import type { HistoryRecord } from "#www/chats/model/conversation-record.ts";
import { type MessageRecord, MessageType } from "#www/chats/model/message-record.ts";

export const me = "me";
export const friend = "friend";
export const groupId = "g.0.one";

/** A message that the backend committed; `index` stands for its place in the chat. */
export function makeMessage(index: number, fields: Partial<MessageRecord> = {}): MessageRecord {
  // Index 3 gives the timestamp 3000, the previous timestamp 2000 and the id "g.0.one-3". The id
  // includes the chat, so equal indexes in two chats do not collide. The given fields are spread
  // last and win over the defaults.
  return {
    chatId: groupId,
    timestamp: index * 1000,
    prevTimestamp: (index - 1) * 1000,
    messageId: `${fields.chatId ?? groupId}-${index}`,
    seqno: index,
    version: 1,
    type: MessageType.PLAIN,
    from: { guid: friend, display_name: "Friend", version: 1 },
    data: { text: { message_text: `text ${index}` } },
    ...fields,
  };
}

export function makeLocalMessage(nowMs: number, fields: Partial<MessageRecord> = {}): MessageRecord {
  // Milliseconds become microseconds, at the last one of that millisecond: 5 gives 5999. The
  // explicit undefined is needed, as index 0 would otherwise leave -1000 as the previous
  // timestamp.
  return makeMessage(0, {
    timestamp: nowMs * 1000 + 999,
    prevTimestamp: undefined,
    seqno: 0,
    version: 0,
    messageId: "local",
    ack: "pending",
    from: { guid: me },
    ...fields,
  });
}

export function makeChat(chatId = groupId, fields: Partial<ChatRecord> = {}): ChatRecord {
  const relations = { rights: 0, version: 1, role: ChatRole.MEMBER };
  return withChatDefaults({ chat_id: chatId, name: chatId, version: 1, relations, ...fields });
}

/** A chat's history whose last messages are given and of which the user has read up to `seen`. */
export function makeHistory(chatId: string, messages: MessageRecord[], seen = 0): HistoryRecord {
  const last = messages.at(-1);
  // `seen` is turned into a timestamp by the rule of `makeMessage`, so 2 means 2000. Without
  // messages the last timestamp and number are 0.
  return {
    chat_id: chatId,
    last_timestamp: last?.timestamp ?? 0,
    last_seqno: last?.seqno ?? 0,
    last_seen_by_me_seqno: seen,
    last_seen_by_me_timestamp: seen * 1000,
    last_seen_by_me_version: 1,
    messages,
  };
}
