/*
 * Carries out what a user does to existing messages and chats: pinning, marking as important,
 * reporting, removing and revealing. Pins and reports go through `request`, which turns a failure
 * into a toast and `false`, so the store or the success toast follows only when the backend
 * agreed. Edits and deletions of sent messages are passed to the commands in change-message.
 * Dropping unsent messages and revealing hidden ones change the store alone.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { ReportReason } from "#shared/protocol/wire-enums.ts";
import { hasMessageVersion } from "#www/chats/model/message-kinds.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getWrittenText } from "#www/chats/model/message-texts.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { deleteMessage, editMessage } from "./change-message.ts";

/** Tells the user when the backend refuses; the answer says whether it did not. */
async function request(sourceMethod: string, send: () => Promise<void>): Promise<boolean> {
  try {
    // A failure that outlasts the retries resolves to false instead of rejecting, so callers have
    // to test the answer.
    await retry(send);
    return true;
  } catch (error) {
    logAppError(error, { source: "backend", sourceMethod });
    toastService.showError(error, i18n("error.request"));
    return false;
  }
}

export const pinMessage =
  ({ chatId, timestamp }: MessageKey): AppThunk<Promise<void>> =>
  async dispatch => {
    if (await request("pinMessage", () => messengerApi.pinMessage({ chatId, timestamp }))) {
      dispatch(chatsActions.setPinned({ chat_id: chatId, timestamp }));
    }
  };

export const unpinMessage =
  (chatId: string): AppThunk<Promise<void>> =>
  async dispatch => {
    if (await request("unpinMessage", () => messengerApi.unpinMessage(chatId))) {
      // Timestamp 0 stands for no pinned message.
      dispatch(chatsActions.setPinned({ chat_id: chatId, timestamp: 0 }));
    }
  };

export const toggleMessageImportant =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), key);
    // A message that is not stored or has no version yet cannot be edited, so nothing happens.
    if (!message?.version) {
      return;
    }
    const { chatId, timestamp, version, mentions = [], urlPreviewDisabled = false, important = false } = message;
    // The edit repeats the current text, mentions and preview setting, so that only the flag
    // differs. A message without the flag counts as not important and becomes important.
    const edit = {
      chatId,
      timestamp,
      version,
      text: getWrittenText(message),
      mentions: mentions.map(({ guid }) => guid),
      urlPreviewDisabled,
      important: !important,
    };
    // `done` also runs without an error, and then there is nothing to show.
    const done = (error?: unknown) => {
      if (error !== undefined) {
        toastService.showError(error, i18n("error.request"));
      }
    };
    void dispatch(editMessage(edit, done));
  };

const report = async (sourceMethod: string, send: () => Promise<void>): Promise<void> => {
  // On failure `request` has already shown its own toast.
  if (await request(sourceMethod, send)) toastService.show(i18n("chat.report.success"));
};

export const reportMessage =
  (key: MessageKey, reason: ReportReason): AppThunk<Promise<void>> =>
  () =>
    report("reportMessage", () => messengerApi.reportMessage(key, reason));

export const reportChat =
  (chatId: string, reason: ReportReason): AppThunk<Promise<void>> =>
  () =>
    report("reportChat", () => messengerApi.reportChat(chatId, reason));

/** Drops messages that were never sent; `force` also deletes sent ones for everybody. */
export const removeLocalMessages =
  (keys: readonly MessageKey[], force = false): AppThunk =>
  (dispatch, getState) => {
    // Keys without a stored message drop out here. Of three keys, one unknown, one unsent and one
    // sent, the unsent message is removed locally, and the sent one is deleted only with `force`.
    const messages = keys.map(key => getMessage(getState(), key)).filter(message => message !== undefined);
    const local = messages.filter(message => !hasMessageVersion(message));
    if (local.length > 0) {
      dispatch(messagesActions.remove(local.map(({ chatId, timestamp }) => ({ chatId, timestamp }))));
    }
    if (force) {
      for (const { chatId, timestamp } of messages.filter(hasMessageVersion)) {
        // Each deletion is its own request, and none is waited for.
        void dispatch(deleteMessage({ chatId, timestamp }));
      }
    }
  };

/** The reader asked to see what a moderator hid. */
export const revealModeratedMessage =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), key);
    if (message) {
      // The stored message is copied, not changed in place, and the mark is not sent to the
      // backend.
      const revealed = { ...message, revealed: true };
      dispatch(sharedActions.replaceMessages([revealed], getState().authId, { force: true }));
    }
  };
