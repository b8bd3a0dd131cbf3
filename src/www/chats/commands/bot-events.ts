import type { ActionButton, InlineButton } from "#www/chats/model/message-buttons.ts";
import type { BotEvent } from "#www/chats/model/server-event.ts";
import { toInlineSuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";

/** The words that the button says for the user, and what the bot wants to get back with them. */
function toAnswer({ title, directives }: ActionButton): InlineButton {
  const answer = directives.find(({ type, name }) => type === "client_action" && name === "send_message");
  const { text, callback_data: callbackData } = (answer?.payload ?? {}) as { text?: string; callback_data?: unknown };
  return { title, text: text ?? title, callbackData };
}

/** A bot offers what the user might answer. */
export const updateBotMessage =
  ({ chatId, suggest }: BotEvent): AppThunk =>
  dispatch => {
    if (!suggest) {
      return;
    }
    const suggestions = suggest.buttons.map(button => toInlineSuggestItem(toAnswer(button)));
    dispatch(composeActions.update({ chatId, suggestions }));
  };
