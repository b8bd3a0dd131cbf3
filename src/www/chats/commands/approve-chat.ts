import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** The user does not mind that a stranger writes there; nothing asks about it any more. */
export const hideSpamSuggest =
  (chatId: string): AppThunk<Promise<void>> =>
  async dispatch => {
    dispatch(conversationsActions.setApproval({ chat_id: chatId, approved: true }));
    try {
      await retry(() => messengerApi.approveChat(chatId));
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "hideSpamSuggest", additional: { chatId } });
    }
  };
