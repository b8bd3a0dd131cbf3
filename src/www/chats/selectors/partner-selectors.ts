/*
 * Finds the other person in a chat, as a guid, as the stored user or as the user card's copy. Both
 * user lookups go through getPartnerGuid, so they share its fallback and give nothing when it
 * finds no guid. The reverse lookup goes from a guid to the stored private chat.
 */
import { isPrivateChatId, makePrivateChatId, partnerGuidFromChatId } from "#www/chats/model/chat-id.ts";
import { getChatPartnerGuid, type PartnerOptions } from "#www/chats/model/chat-model.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import type { RootState } from "#www/state/types.ts";

export function getPartnerGuid(state: RootState, chatId: string, options?: PartnerOptions): string | undefined {
  const chat = state.chats.get(chatId);
  if (chat) {
    return getChatPartnerGuid(chat, state.authId, options);
  }
  // A private chat that is not in the store still names its partner in its id. Other ids give
  // nothing to go by, and `options` plays no part here.
  return isPrivateChatId(chatId) ? partnerGuidFromChatId(chatId, state.authId) : undefined;
}

export function getPartnerUser(state: RootState, chatId: string, options?: PartnerOptions): UserRecord | undefined {
  const guid = getPartnerGuid(state, chatId, options);
  return guid ? state.users.get(guid) : undefined;
}

/** The partner as last loaded for the user card. */
export function getPartnerUserInfo(state: RootState, chatId: string, options?: PartnerOptions): UserRecord | undefined {
  const guid = getPartnerGuid(state, chatId, options);
  const entry = guid ? state.userInfo.get(guid) : undefined;
  return entry?.status === "ok" ? entry.user : undefined;
}

export const getUserChatFromChats = (state: RootState, guid: string): ChatRecord | undefined =>
  state.chats.get(makePrivateChatId(guid, state.authId));
