import type { StateSyncPayload } from "#shared/protocol/state-sync.ts";
import type { ChatRecord, ChatRelationsRecord } from "#www/chats/model/chat-record.ts";
import type { TranslationRecord } from "#www/chats/model/message-counters.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { BotEvent, NotificationEvent } from "#www/chats/model/server-event.ts";
import type { AppThunk } from "#www/state/types.ts";

export type SyncData<Type extends StateSyncPayload["type"]> = Extract<StateSyncPayload, { type: Type }>["data"];

export interface RemovedFromChat {
  chatId: string;
  relation: ChatRelationsRecord | undefined;
  /** The user left by themselves, here or on another device. */
  selfRemoved: boolean;
  silent?: boolean;
  withClearEditor?: boolean;
}

/** Commands that decide for themselves what an event means for the chats. */
export interface ServerEventHandlers {
  handleIncomingPlainMessage(message: MessageRecord): AppThunk;
  handleIncomingEphemeralMessage(message: MessageRecord): AppThunk;
  handleIncomingSystemMessage(message: MessageRecord): AppThunk;
  handleIncomingTranslation(translation: TranslationRecord): AppThunk;
  updateBotMessage(event: BotEvent): AppThunk;
  handleServerNotification(notification: NotificationEvent): AppThunk;
  /** Both call `done` when the change may go into the store. */
  handleMembersChanged(data: SyncData<"members_changed_v2">, done: () => void): AppThunk;
  handleRolesChanged(data: SyncData<"roles_changed">, done: () => void): AppThunk;
  handleYouAdded(chat: ChatRecord, selfAdded: boolean): AppThunk;
  handleYouRemoved(event: RemovedFromChat): AppThunk;
  handleYouAddedToThread(data: SyncData<"you_added_to_thread">, selfInitiated: boolean): AppThunk;
}
