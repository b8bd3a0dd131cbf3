import { getChatNamespace } from "#www/chats/model/chat-id.ts";
import { isChatMember, isSavedMessagesChatId } from "#www/chats/model/chat-model.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { savedMessagesTitle } from "#www/chats/model/chat-texts.ts";
import { isPrivateChatHidden } from "#www/chats/model/chat-unread-count.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { RootState } from "#www/state/types.ts";
import { getPartnerUser } from "./partner-selectors.ts";
import { getStoredUserDisplayName } from "./user-selectors.ts";

export const getChat = (state: RootState, chatId: string | undefined): ChatRecord | undefined =>
  chatId ? state.chats.get(chatId) : undefined;

export const getParentChat = (state: RootState, chat: ChatRecord | undefined): ChatRecord | undefined =>
  getChat(state, chat?.threadData?.chatId);

/** The current user belongs to the chat. */
export function isChatSubscribed(state: RootState, chatId: string): boolean {
  const chat = getChat(state, chatId);
  return isChatMember(chat, getParentChat(state, chat));
}

export function isChatLoaded(state: RootState, chatId: string): boolean {
  const chat = getChat(state, chatId);
  return !!chat && !chat.lazy;
}

/** A thread goes by whoever wrote its first message, in notifications by its chat. */
export function getChatTitle(state: RootState, chatId: string, forNotification = false): string {
  if (isSavedMessagesChatId(chatId)) {
    return savedMessagesTitle();
  }
  const chat = getChat(state, chatId);
  if (chat?.threadData) {
    const { chatId: parentId, timestamp } = chat.threadData;
    const message = state.messages.chats.get(parentId)?.cache.get(timestamp) ?? chat.threadParentMessage;
    return forNotification || !message
      ? getChatTitle(state, parentId, forNotification)
      : getStoredUserDisplayName(state, message.from);
  }
  const partner = getPartnerUser(state, chatId, { excludeBusiness: true });
  return getUserDisplayName(partner) || chat?.name || "";
}

/** Only the help desk speaks for the organisation itself. */
export const isChatVerified = (state: RootState, chatId: string): boolean => !!getChat(state, chatId)?.is_support;

export const getChatInviteHash = (state: RootState, chatId: string): string | undefined =>
  getChat(state, chatId)?.invite_hash;

/** Members need no invitation; a thread is reached by that of its parent. */
export function getRequestInviteHash(state: RootState, chatId: string): string | undefined {
  const chat = getChat(state, chatId);
  const source = getParentChat(state, chat) ?? chat;
  if (isChatMember(source)) {
    return undefined;
  }
  return source?.invite_hash ?? state.chatsMeta.chatIdToInviteHash.get(source?.chat_id ?? chatId);
}

/** Chats of these namespaces belong to other programs of the operator. */
export function isHiddenChatId(state: RootState, chatId: string): boolean {
  const namespace = getChatNamespace(chatId);
  return namespace !== null && !!state.config.hidden_namespaces?.includes(namespace);
}

/** A private chat that the user hid, or whose partner is blocked. */
export function isChatHidden(state: RootState, chat: ChatRecord): boolean {
  const { hidden_private_chats: hidden, restrictions } = state.buckets;
  return (
    (!!hidden || !!restrictions) &&
    isPrivateChatHidden({
      chat,
      authId: state.authId,
      lastTimestamp: state.messages.chats.get(chat.chat_id)?.lastKnownTimestamp ?? 0,
      hiddenPrivateChats: hidden?.data,
      blacklist: restrictions?.data.blacklist,
    })
  );
}

/** Only this client knows the private chat: the backend makes it with the first message. */
export const needsChatCreation = (state: RootState, chatId: string): boolean => {
  const chat = getChat(state, chatId);
  return !!chat?.private && chat.version === -1;
};
