import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Shows the user's message at once, before anything is sent. */
export const insertPendingMessage =
  (message: MessageRecord): AppThunk =>
  (dispatch, getState) => {
    dispatch(sharedActions.replaceMessages([message], getState().authId, {}, "insertPendingMessage"));
  };
