import type { MessageData, MessageRecord } from "#www/chats/model/message-record.ts";
import { storeMeta } from "#www/state/toolkit/store-meta.ts";

/** Texts that stand in for a message's own until the message is edited. */
export const forcedTranslations = {
  save(messageId: string, data: MessageData): void {
    storeMeta.forcedTextMessages.set(messageId, data);
  },
  remove(messageId: string): void {
    storeMeta.forcedTextMessages.delete(messageId);
  },
  updateTranslations(messages: readonly MessageRecord[]): void {
    for (const { messageId, version = 0 } of messages) if (version > 1) this.remove(messageId);
  },
};
