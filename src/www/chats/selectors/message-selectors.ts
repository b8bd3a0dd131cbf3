import { canGroupMessages } from "#www/chats/model/message-grouping.ts";
import { isOwnMessageBy } from "#www/chats/model/message-kinds.ts";
import { type MessageKey, type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import type { ChatHistoryRegistry } from "#www/state/history/chat-history-registry.ts";
import type { RootState } from "#www/state/types.ts";
import { isChatSubscribed } from "./chat-selectors.ts";

export const getChatRegistry = (state: RootState, chatId: string): ChatHistoryRegistry | undefined =>
  state.messages.chats.get(chatId);

export const getMessage = (state: RootState, key: MessageKey | undefined): MessageRecord | undefined =>
  key && getChatRegistry(state, key.chatId)?.cache.get(key.timestamp);

/** As whom the user writes in the chat: a business chat may give them a profile of its own. */
export const getChatProfileGuid = (state: RootState, chatId: string): string | undefined =>
  state.chats.get(chatId)?.current_profile_id || undefined;

export const isOwnMessage = (state: RootState, message: MessageRecord): boolean =>
  isOwnMessageBy(message, state.authId) ||
  isOwnMessageBy(message, getChatProfileGuid(state, message.chatId) ?? state.authId);

/** Nothing for messages of others; once others have read past it, a sent message is seen. */
export function getOwnMessageStatus(state: RootState, message: MessageRecord): MessageStatus | undefined {
  if (!isOwnMessage(state, message) || message.type !== "plain") {
    return undefined;
  }
  if (!message.version) {
    return message.ack ?? MessageStatus.PENDING;
  }
  const lastSeen = state.conversations.get(message.chatId)?.last_seen_timestamp ?? 0;
  return message.ack === MessageStatus.SEEN || message.timestamp <= lastSeen ? MessageStatus.SEEN : MessageStatus.SENT;
}

export const getLastLoadedMessage = (state: RootState, chatId: string): MessageRecord | undefined => {
  const registry = getChatRegistry(state, chatId);
  return registry?.cache.get(registry.lastTimestamp);
};

/** What stands at the end of the list: an unsent message before all others. */
export function getLastMessage(state: RootState, chatId: string, withEphemeral = false): MessageRecord | undefined {
  const registry = getChatRegistry(state, chatId);
  if (!registry) {
    return undefined;
  }
  const { cache, ephemeralMessages, historyStartTs, lastTimestamp, sendQueue } = registry;
  const ephemeral = withEphemeral ? ephemeralMessages.get(lastTimestamp)?.at(-1) : undefined;
  const pending = sendQueue.at(-1);
  const newest = Math.max(ephemeral ?? 0, pending ?? 0);
  // Messages of a history that was cleared stay in the cache for a while.
  return (
    (newest ? cache.get(newest) : undefined) ?? (lastTimestamp > historyStartTs ? cache.get(lastTimestamp) : undefined)
  );
}

/** The chat is known to have messages, loaded or not. */
export function hasChatHistory(state: RootState, chatId: string): boolean {
  const registry = getChatRegistry(state, chatId);
  const last = Math.max(registry?.lastKnownTimestamp ?? 0, state.conversations.get(chatId)?.last_timestamp ?? 0);
  return last > (registry?.historyStartTs ?? 0);
}

export const hasLastMessage = (state: RootState, chatId: string): boolean =>
  !!getLastLoadedMessage(state, chatId) || !hasChatHistory(state, chatId);
export const needsLastMessage = (state: RootState, chatId: string): boolean =>
  !hasLastMessage(state, chatId) && isChatSubscribed(state, chatId);
export const needsLazyLastMessage = (state: RootState, chatId: string): boolean =>
  !!getStaticFlag("lazyChatLastMessages", false) && needsLastMessage(state, chatId);

/** The message is drawn as one group with the one above it. */
export function isGroupedWithPrevious(state: RootState, chatId: string, timestamp: number, previous: number): boolean {
  const cache = getChatRegistry(state, chatId)?.cache;
  const [before, message] = [cache?.get(previous), cache?.get(timestamp)];
  return !!before && !!message && canGroupMessages(before, message);
}
