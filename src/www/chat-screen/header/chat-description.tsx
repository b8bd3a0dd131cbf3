/*
 * Works out one short description of a chat from the store. getDescription picks the source and
 * returns either text or a partner's id, and ChatDescription renders the text as it is or hands
 * the id to the online status component.
 */
import { isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { membersCountText } from "#www/chats/model/chat-texts.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { getThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import { getShownTranslationLang } from "#www/chats/selectors/translation-selectors.ts";
import { UserOnlineStatusContainer } from "#www/shell/components/online-status/user-online-status-container.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";

function getDescription(state: RootState, chatId: string): { text?: string | undefined; partnerGuid?: string } {
  const parentMessage = getThreadParentMessage(state, chatId);
  // Tested first, so a thread shows its parent message whatever kind of chat its id would
  // otherwise count as.
  if (parentMessage) {
    const translationLang = getShownTranslationLang(state, chatId);
    return { text: getMessagePlainText(state, parentMessage, { translationLang }) };
  }
  const chat = getChat(state, chatId);
  if (isPrivateChatId(chatId) || chat?.is_business) {
    const partnerGuid = getPartnerGuid(state, chatId);
    // Nobody needs to be told that they are online themselves.
    return partnerGuid && partnerGuid !== state.authId ? { partnerGuid } : {};
  }
  // A count that is missing or 0 gives undefined, so nothing is rendered.
  return { text: chat?.members_count ? membersCountText(isChannelId(chatId), chat.members_count) : undefined };
}

/** What a thread is about, whether the other person is there, or how many belong to the chat. */
export function ChatDescription({ chatId }: { chatId: string }) {
  // The selector builds a new object on each run; comparing its fields shallowly avoids a render
  // when they are equal.
  const { text, partnerGuid } = useShallowSelector(state => getDescription(state, chatId), [chatId]);
  return partnerGuid ? <UserOnlineStatusContainer userId={partnerGuid} shouldShowUserStatus /> : text;
}
