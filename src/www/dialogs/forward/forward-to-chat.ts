import { forwardWithMessage } from "#www/chats/commands/compose-commands.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Opens the chat with the messages in its composer, where a word can be added before they are sent. */
export const forwardToChat =
  (chatId: string, messagesKeys: readonly MessageKey[]): AppThunk =>
  dispatch => {
    dispatch(
      forwardWithMessage(
        chatId,
        messagesKeys.map(key => ({ chatId: key.chatId, timestamp: key.timestamp })),
      ),
    );
    dispatch(selectionActions.clear());
    navigateToChat({ chatId, logParams: { source: "forward" } });
  };
