import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getChatAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { ChatHeader } from "./chat-header.tsx";

/** How many belong to a chat; nothing for a chat of two. */
export function getMembersText(state: RootState, chatId: string): string {
  const chat = getChat(state, chatId);
  if (!chat || chat.private || chat.is_business) return "";
  const key = isChannelId(chatId) ? "channel.plural_subscribers" : "chat.plural_members";
  return chat.members_count ? i18n(key, undefined, chat.members_count) : "";
}

export function ChatHeaderContainer({ chatId }: { chatId: string }) {
  const header = useShallowSelector(
    state => ({
      avatar: getChatAvatar(state, chatId),
      title: getChatTitle(state, chatId),
      members: getMembersText(state, chatId),
    }),
    [chatId],
  );
  return (
    <ChatHeader id={`chat_header_${chatId}`} avatar={header.avatar} title={header.title} description={header.members} />
  );
}
