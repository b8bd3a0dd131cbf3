/*
 * Decides what becomes of a message whose text was edited in the composer: removal, no change or
 * an edit request. An empty text asks the user whether to remove the message, unless forwarded
 * messages or a gallery remain in it. An unchanged text just closes the edit. Otherwise the
 * composer is cleared at once and the request follows, with the old compose entry kept at hand for
 * a failure.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { hasForwardedMessages, isGalleryMessage } from "#www/chats/model/message-kinds.ts";
import { getWrittenText } from "#www/chats/model/message-texts.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { type ComposeEntry, composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";
import { deleteMessage, editMessage } from "./change-message.ts";

export interface EditedText {
  text: string;
  /** Guids. */
  mentions: readonly string[];
  important: boolean;
}

/** Saves the text of the composer into the message that is being edited. */
export const submitEdit =
  (chatId: string, compose: ComposeEntry, change: EditedText, finish: (error?: unknown) => void): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), compose.messagesKeys?.[0]);
    if (!message) {
      return;
    }
    // Leaving an edit brings back what the composer held before it, unlike the clearing after a
    // new message.
    const clear = () => dispatch(composeActions.clear({ chatId, restorePrevState: true }));
    const { text, mentions, important } = change;
    const { timestamp, version } = message;
    if (!text && !hasForwardedMessages(message) && !isGalleryMessage(message)) {
      dispatch(
        chatsPorts.openConfirmPopup({
          head: i18n("chat.plural_confirm_message_remove", null, 1),
          confirmText: i18n("common.remove"),
          destructive: true,
          onConfirm: () => {
            clear();
            dispatch(deleteMessage({ chatId, timestamp }));
          },
          // The edit stays open with an empty field; the new object makes clearToken differ from
          // the one before.
          onCancel: () => dispatch(composeActions.update({ chatId, text: "", mentions: undefined, clearToken: {} })),
        }),
      );
      return;
    }
    // Both sides of the comparison become booleans, so a missing flag and false count as the same
    // and cause no edit.
    const urlPreviewDisabled = !!compose.urlPreviewDisabled;
    const isUnchanged =
      text === getWrittenText(message) &&
      urlPreviewDisabled === !!message.urlPreviewDisabled &&
      important === !!message.important;
    if (isUnchanged) {
      clear();
      return;
    }
    // Checked before the composer is cleared, so the edited text is still there when this error is
    // reported.
    if (!version) {
      finish(new Error("Incorrect editing message version"));
      return;
    }
    clear();
    const edit = { chatId, timestamp, version, text, mentions, urlPreviewDisabled, important };
    const done = (error?: unknown) => {
      if (error !== undefined) {
        // The last words may still be in the field alone; they are there again after this edit.
        void draftCommitController.saveDrafts();
        // Whatever the user has begun to write since the clearing becomes the previous state of
        // the restored edit, so it comes back when that edit is left.
        const prevState = getState().compose.get(chatId);
        dispatch(composeActions.update({ ...compose, chatId, prevState, clearToken: {} }));
      }
      finish(error);
    };
    void dispatch(editMessage(edit, done));
  };
