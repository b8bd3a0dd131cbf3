/*
 * Finds the chat id of an event under the different field names that the event types use, so that
 * the router can check the chat before it stores anything.
 */
import type { ServerEvent } from "#www/chats/model/server-event.ts";

/** The chat that an event belongs to; nothing for events about people. */
export function getEventChatId({ type, data }: ServerEvent): string | undefined {
  switch (type) {
    case "PLAIN":
    case "SYSTEM":
    case "BOT":
    case "VOTE":
    case "CLEAR_HISTORY":
    case "NOTIFICATION":
    case "EPHEMERAL":
      return data.chatId;
    case "SEEN_MARKER":
    case "APPROVAL":
    case "TYPING":
    case "PIN":
      return data.chat_id;
    case "CALLING":
      return data.ChatId;
    case "STATE_SYNC": {
      const { data: change } = data.payload;
      // A thread is a chat of its own, so its id wins over a chat_id beside it.
      if ("thread_id" in change) return change.thread_id;
      // A meeting update counts as chatless even when it names a chat.
      const isOfChat = data.payload.type !== "meeting_updated" && "chat_id" in change;
      return isOfChat ? change.chat_id : undefined;
    }
    default:
      return undefined;
  }
}
