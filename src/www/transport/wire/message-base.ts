/*
 * Builds the part of a message record that does not depend on the kind of message. The caller
 * settles type, chat and id, and the rest comes from the server's info, with defaults where a
 * record needs a value.
 */
import type { ServerMessageInfo } from "#shared/protocol/server-message.ts";
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { deserializeThreadState, deserializeTranslation } from "./message-state-readers.ts";
import { addPresent } from "./omit-absent.ts";
import { deserializePartialUser } from "./user-readers.ts";

type Identity = Pick<MessageRecord, "type" | "chatId" | "messageId">;

/** What all kinds of messages share: who wrote it, where it stands, how often it was changed. */
export function readMessageBase({ type, chatId, messageId }: Identity, info: ServerMessageInfo = {}): MessageRecord {
  const message: MessageRecord = {
    type,
    chatId,
    messageId,
    from: deserializePartialUser(info.From ?? {}),
    timestamp: info.Timestamp ?? 0,
    seqno: info.SeqNo ?? 0,
    // 0 would call a committed message local.
    version: info.Version || 1,
  };
  // These fields appear only with a value. isSilent is therefore true or absent, and a
  // notification behaviour of 0 is dropped, while a deleted flag of false is kept.
  return addPresent(message, {
    prevTimestamp: info.PrevTimestamp,
    editTimestamp: info.LastEditTsMcs,
    deleted: info.Deleted,
    isSilent: info.NotificationBehaviour === NotificationBehaviour.SILENT || undefined,
    notificationBehaviour: info.NotificationBehaviour || undefined,
    moderationAction: info.ModerationAction,
    threadState: info.ThreadState && deserializeThreadState(info.ThreadState),
    translations: deserializeTranslation(info.Translation),
  });
}
