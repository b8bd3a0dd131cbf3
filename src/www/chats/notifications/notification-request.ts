import type { MessageRecord } from "#www/chats/model/message-record.ts";

/** What a desktop notification tells of. */
export type NotificationRequest =
  | { source: "statesync_you_added" | "statesync_you_added_to_thread"; data: { chatId: string } }
  | { source: "statesync_you_removed"; data: { chatId: string; chatName: string } }
  | { source: "message"; data: { chatId: string; message: MessageRecord } }
  | { source: "notification"; data: { chatId: string; notification: { text: string; timestamp: number } } }
  | { source: "incoming_call_show"; data: { chatId: string; callInfo: { userName: string } } };
