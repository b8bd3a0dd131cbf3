import { cancelQuote, disableUrlPreview } from "#www/chats/commands/compose-options.ts";
import type { AppThunk } from "#www/state/types.ts";
import { getComposeQuote } from "./compose-quote.ts";

/** Takes away what the message refers to; a link stays in the text without its preview. False when there is nothing. */
export const removeQuote =
  (chatId: string): AppThunk<boolean> =>
  (dispatch, getState) => {
    const quote = getComposeQuote(getState(), chatId);
    if (!quote) return false;
    dispatch(quote.url ? disableUrlPreview(chatId) : cancelQuote(chatId));
    return true;
  };
