import type { BotEvent } from "#www/chats/model/server-event.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";

/** A bot offers what the user might answer. */
export const updateBotMessage =
  ({ chatId, suggest }: BotEvent): AppThunk =>
  dispatch => {
    if (!suggest) {
      return;
    }
    const suggestions = suggest.buttons.map(button => ({
      type: "inline_suggest",
      key: button.id,
      title: button.title,
      button,
    }));
    dispatch(composeActions.update({ chatId, suggestions }));
  };
