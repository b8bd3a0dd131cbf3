import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { scrollToLastMessage } from "#www/chats/commands/go-to-message.ts";
import { getCurrentChatId, navigateToChat } from "#www/chats/navigation/navigate.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Opens the chat; whoever chooses the open one again wants to go on at its end. */
export const chooseChat =
  (chatId: string): AppThunk =>
  dispatch => {
    if (getCurrentChatId() === chatId) {
      dispatch(scrollToLastMessage(chatId));
      focusComposer(chatId);
    } else navigateToChat({ chatId, logParams: { source: "chat_list" } });
  };
