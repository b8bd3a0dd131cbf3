import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";

/** A chat in which nobody has written yet: the backend would not know its history. */
export const storeNewChat = (chat: ChatRecord, user?: UserRecord) =>
  sharedActions.updateHistory({
    chats: [chat],
    histories: [{ chat_id: chat.chat_id, historyStartTs: 0, last_seqno: 0, last_timestamp: 0, messages: [] }],
    users: user ? [user] : [],
    preventA11yLog: true,
    source: "storeNewChat",
  });
