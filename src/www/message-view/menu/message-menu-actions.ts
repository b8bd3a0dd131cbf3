import { deleteMessage, editMessage } from "#www/chats/commands/change-message.ts";
import { replyWithMessage, startMessageEdit } from "#www/chats/commands/compose-commands.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { copyWithNotice } from "./clipboard.ts";
import type { MessageMenuAction } from "./message-menu-items.ts";

const reportFailure = (sourceMethod: string) => (error: unknown) => {
  logAppError(error, { source: "backend", sourceMethod });
  toastService.showError(error);
};

const focusComposer = (chatId: string) =>
  void focusManager.autofocus({ scope: chatId, inputsPreferred: true, root: true });

/** What was never sent only goes from this device. */
const removeMessage =
  ({ chatId, timestamp, version }: MessageRecord): AppThunk =>
  dispatch => {
    if (version) void dispatch(deleteMessage({ chatId, timestamp }));
    else dispatch(messagesActions.remove([{ chatId, timestamp }]));
  };

const setImportant =
  (message: MessageRecord, important: boolean): AppThunk =>
  dispatch => {
    const { chatId, timestamp, version = 0, data, mentions = [], urlPreviewDisabled = false } = message;
    const text = data?.text?.message_text ?? data?.gallery?.text ?? "";
    const guids = mentions.map(({ guid }) => guid);
    const edit = { chatId, timestamp, version, text, mentions: guids, urlPreviewDisabled, important };
    void dispatch(editMessage(edit, error => error !== undefined && reportFailure("setImportant")(error)));
  };

const mailOrPhone = /^(mailto|tel):/;
const linkNotices: Record<string, string> = { "mailto:": "chat.email_copied", "tel:": "chat.phone_copied" };

function copyLink(url: string) {
  const scheme = mailOrPhone.exec(url)?.[0] ?? "";
  void copyWithNotice(url.slice(scheme.length), undefined, linkNotices[scheme] ?? "chat.link_copied");
}

function copySelection() {
  const selection = document.getSelection();
  if (!selection?.rangeCount) return;
  const html = document.createElement("div");
  html.append(selection.getRangeAt(0).cloneContents());
  void copyWithNotice(selection.toString(), html.innerHTML);
}

/** Does what an item of the message's menu says. */
export const runMessageMenuAction =
  (action: MessageMenuAction, message: MessageRecord, { url }: MessageMenuMeta): AppThunk =>
  (dispatch, getState) => {
    const { chatId } = message;
    const actions: Partial<Record<MessageMenuAction, () => void>> = {
      REPLY: () => {
        dispatch(replyWithMessage(message));
        focusComposer(chatId);
      },
      EDIT: () => {
        dispatch(startMessageEdit(message));
        focusComposer(chatId);
      },
      COPY_TEXT: () => void copyWithNotice(getMessagePlainText(getState(), message)),
      COPY_SELECTED: copySelection,
      COPY_URL: () => url && copyLink(url),
      SELECT: () => dispatch(selectionActions.toggle(message)),
      PIN: () => void messengerApi.pinMessage(message).catch(reportFailure("pinMessage")),
      MAKE_IMPORTANT: () => dispatch(setImportant(message, true)),
      REVOKE_IMPORTANT: () => dispatch(setImportant(message, false)),
      REMOVE: () => dispatch(removeMessage(message)),
    };
    actions[action]?.();
  };
