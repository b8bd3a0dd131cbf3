import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import type { AppThunk } from "#www/state/types.ts";
import { sendChatMessage } from "./send-chat-message.ts";

/** Another try for a message that failed: under its old id, which the backend takes only once. */
export const resendMessage =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), key);
    if (message && !message.version) {
      dispatch(sendChatMessage({ data: message }));
    }
  };
