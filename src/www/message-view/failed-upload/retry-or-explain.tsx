/*
 * Decides what happens when a failed message is to be sent again. Most error codes lead straight
 * to a retry; the one for a full disk opens a dialog first, and the same retry then waits behind
 * its button. Cancelling there removes the local message.
 */
import { ensureChatThen } from "#www/chats/commands/ensure-chat.ts";
import { removeLocalMessages } from "#www/chats/commands/message-commands.ts";
import { diskInsufficientStorageCode } from "#www/chats/model/disk-errors.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getFileInfos } from "#www/content/upload/local-content.ts";
import { retryMessage } from "#www/content/upload/send-files.ts";
import { showPopup } from "#www/shell/popups/open-popup.ts";
import { popupActions } from "#www/state/slices/popup.ts";
import type { AppThunk } from "#www/state/types.ts";
import { FailedUploadNotice } from "./failed-upload-notice.tsx";

/** A message that failed is sent again, unless the user has to make room for its files first. */
export const retryOrExplain =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), key);
    const retry = () => void dispatch(ensureChatThen(key.chatId, retryMessage(key)));
    // A message that is no longer in the state has no error code either, so it also takes the
    // direct way.
    if (message?.errorCode !== diskInsufficientStorageCode) {
      retry();
      return;
    }
    // The popup is closed before the action runs, so that anything the action opens is not closed
    // along with it.
    const closeAnd = (action: () => void) => () => {
      dispatch(popupActions.close());
      action();
    };
    const actions = {
      onRetry: closeAnd(retry),
      onCancel: closeAnd(() => dispatch(removeLocalMessages([key]))),
    };
    const files = getFileInfos(message);
    dispatch(showPopup({ type: "dialog", component: () => <FailedUploadNotice files={files} {...actions} /> }));
  };
