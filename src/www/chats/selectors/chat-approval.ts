/*
 * Decides from the store whether a private chat's partner is blocked and whether the user should
 * be asked about a stranger. The second check uses the first, so a blocked partner raises no
 * question.
 */
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { isSavedMessagesChatId } from "#www/chats/model/chat-model.ts";
import type { RootState } from "#www/state/types.ts";
import { getConversation } from "./conversation-selectors.ts";
import { isOtherMarkersEnabled } from "./marker-selectors.ts";
import { getPartnerUser } from "./partner-selectors.ts";
import { isInContacts } from "./user-selectors.ts";

/** The partner is on the user's blacklist. */
export function isAccountBlocked(state: RootState, chatId: string): boolean {
  const partner = getPartnerUser(state, chatId);
  // Reads false while the partner or the restrictions bucket is not loaded.
  return !!partner && !!state.buckets.restrictions?.data.blacklist.includes(partner.guid);
}

/** A stranger has written, and the user has not said yet that this is fine. */
export function hasChatSpamSuggest(state: RootState, chatId: string): boolean {
  if (!isOtherMarkersEnabled(state) || !isPrivateChatId(chatId) || isSavedMessagesChatId(chatId)) {
    return false;
  }
  const partner = getPartnerUser(state, chatId);
  const conversation = getConversation(state, chatId);
  // There must be at least one message, and `approved_by_me` must be exactly false: a missing
  // value is not taken as a refusal.
  return (
    !!partner &&
    !partner.is_robot &&
    !isInContacts(state, partner.guid) &&
    !isAccountBlocked(state, chatId) &&
    !!conversation?.last_seqno &&
    conversation.approved_by_me === false
  );
}
