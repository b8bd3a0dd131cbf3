import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getChatAvatar, getMessageAuthorAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { getMessageAuthorDisplayName } from "#www/chats/selectors/message-text-selectors.ts";
import { getThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import type { RootState } from "#www/state/types.ts";

/** What a thread is about, who began it and where; without a message while that is on its way. */
export function getThreadRowState(state: RootState, threadId: string) {
  const message = getThreadParentMessage(state, threadId);
  if (!message) return { isKnown: getChat(state, threadId) !== undefined, message };
  const { chatId } = message;
  // A channel speaks for itself, whoever writes in it.
  const isChannel = isChannelId(chatId);
  const chatTitle = getChatTitle(state, chatId);
  return {
    isKnown: true,
    message,
    isChannel,
    chatTitle,
    isOpen: state.threads.activeThreadId === threadId,
    authorName: isChannel ? chatTitle : getMessageAuthorDisplayName(state, message),
    avatar: isChannel ? getChatAvatar(state, chatId) : getMessageAuthorAvatar(state, message),
  };
}
