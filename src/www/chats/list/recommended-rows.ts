/*
 * Lists recommended chats of the current organisation, leaving out those the user is already in.
 * The load status decides whether rows or a header appear at all.
 */
import { isChatMember } from "#www/chats/model/chat-model.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { isChatInOrganization } from "#www/state/metastore/chat-organizations.ts";
import type { RootState } from "#www/state/types.ts";
import { type ChatListItem, ChatListRowType, getRecommendedHeaderRow } from "./chat-list-item.ts";

/** Chats that the user might join; the header alone while they are being loaded. */
export function getRecommendedRows(state: RootState, compact: boolean): ChatListItem[] {
  const { chats, status } = state.recommendedChats;
  if (status === "idle" || status === "error") {
    return [];
  }
  const orgId = getCurrentOrgId(state);
  const rows: ChatListItem[] = [];
  for (const chat of chats.values()) {
    // Membership is read from the stored chat, not from the recommendation, so a chat drops out
    // once the store shows the user as a member.
    if (isChatInOrganization(state, chat, orgId) && !isChatMember(getChat(state, chat.chat_id))) {
      rows.push({
        type: ChatListRowType.RECOMMENDED_CHAT,
        time: 0,
        id: chat.chat_id,
        inviteHash: chat.invite_hash,
        isSeparator: false,
        compact,
      });
    }
  }
  // After loading has ended, an empty result gives no header either.
  return rows.length > 0 || status === "progress" ? [getRecommendedHeaderRow(compact), ...rows] : [];
}
