import { i18n } from "#shared/i18n/i18n.ts";
import { replyWithMessage, replyWithQuote, startMessageEdit } from "#www/chats/commands/compose-commands.ts";
import { copyMessageJoinLink, copyMessageText } from "#www/chats/commands/copy-message.ts";
import { copyWithNotice } from "#www/chats/commands/copy-text.ts";
import { pinMessage, removeLocalMessages, toggleMessageImportant } from "#www/chats/commands/message-commands.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { markChatUnseen } from "#www/chats/commands/read-state.ts";
import { ensurePhoneConfirm, requireLogin } from "#www/chats/commands/registration-gates.ts";
import { forwardToSaved } from "#www/chats/commands/send-content.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getFileDownloadUrl } from "#www/content/files/file-urls.ts";
import { openForwardDialog } from "#www/dialogs/forward/forward-dialog.tsx";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { downloadFile } from "#www/message-view/content/media/file-downloads.ts";
import { votePollMessage } from "#www/message-view/content/poll/vote.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { getSelectedWords } from "#www/message-view/selection/selection-in-message.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk } from "#www/state/types.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { getMenuFile, type MessageMenuAction } from "./message-menu-items.ts";

const focusComposer = (chatId: string) =>
  void focusManager.autofocus({ scope: chatId, inputsPreferred: true, root: true });

/** Asks first: the messages go for everybody. */
export const confirmRemoval =
  (keys: readonly MessageKey[], onRemoved?: () => void): AppThunk =>
  dispatch => {
    const remove = () => {
      dispatch(removeLocalMessages(keys, true));
      onRemoved?.();
    };
    dispatch(
      openConfirmPopup({
        head: i18n("chat.plural_confirm_message_remove", null, keys.length),
        confirmText: i18n("common.remove"),
        destructive: true,
        onConfirm: remove,
      }),
    );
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

function downloadMessageFile(message: MessageRecord, meta: MessageMenuMeta) {
  const file = getMenuFile(message, meta);
  if (!file?.id) return;
  const url = getFileDownloadUrl(appConfig, message.chatId, file);
  void downloadFile({ messageId: message.messageId, fileId: file.id, url, fileName: file.name });
}

/** Does what an item of the message's menu says. */
export const runMessageMenuAction =
  (action: MessageMenuAction, message: MessageRecord, meta: MessageMenuMeta): AppThunk =>
  dispatch => {
    const { chatId, timestamp } = message;
    const key: MessageKey = { chatId, timestamp };
    const withPhone = (purpose: string, run: () => void) =>
      void dispatch(ensurePhoneConfirm(run, { chatId, source: `web_messenger__${purpose}_message` }));
    const actions: Partial<Record<MessageMenuAction, () => void>> = {
      REPLY: () => {
        dispatch(replyWithMessage(key));
        focusComposer(chatId);
      },
      WRITE_IN_THREAD: () => dispatch(openThread({ threadData: key })),
      FORWARD: () =>
        dispatch(requireLogin(() => openForwardDialog([key]), { source: "web_messenger__forward_message" })),
      FORWARD_TO_SAVED: () => dispatch(forwardToSaved(key)),
      QUOTE_SELECTED: () => {
        dispatch(replyWithQuote(key, getSelectedWords()));
        focusComposer(chatId);
      },
      COPY_MESSAGE_JOIN_LINK: () => dispatch(copyMessageJoinLink(key)),
      FILE_ACTIONS: () => downloadMessageFile(message, meta),
      EDIT: () =>
        withPhone("edit", () => {
          dispatch(startMessageEdit(key));
          focusComposer(chatId);
        }),
      UNVOTE: () => void dispatch(votePollMessage(key, [])),
      COPY_TEXT: () => dispatch(copyMessageText(key)),
      COPY_SELECTED: copySelection,
      COPY_URL: () => meta.url && copyLink(meta.url),
      SELECT: () => dispatch(selectionActions.toggle(key)),
      PIN: () => withPhone("pin", () => void dispatch(pinMessage(key))),
      MAKE_IMPORTANT: () => dispatch(toggleMessageImportant(key)),
      REVOKE_IMPORTANT: () => dispatch(toggleMessageImportant(key)),
      MARK_UNSEEN: () => dispatch(markChatUnseen(chatId, timestamp)),
      REMOVE: () => withPhone("remove", () => dispatch(confirmRemoval([key]))),
    };
    actions[action]?.();
  };
