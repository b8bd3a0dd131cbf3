/*
 * Turns a chosen menu action into the command that carries it out. One thunk looks the action up
 * in a table of handlers built for the given message, and the handlers dispatch commands, open
 * dialogs or copy text. Some run only after a gate: forwarding asks for a login, while editing,
 * pinning and removing ask for a confirmed phone. Removal then asks once more in a popup, through
 * a thunk that is exported for use with several messages as well.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { replyWithMessage, replyWithQuote, startMessageEdit } from "#www/chats/commands/compose-commands.ts";
import { copyCallGuid, copyMeetingId, copyMessageJoinLink, copyMessageText } from "#www/chats/commands/copy-message.ts";
import { copyWithNotice } from "#www/chats/commands/copy-text.ts";
import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { goToMessageIfReadable } from "#www/chats/commands/go-to-readable-message.ts";
import { pinMessage, removeLocalMessages, toggleMessageImportant } from "#www/chats/commands/message-commands.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { markChatUnseen } from "#www/chats/commands/read-state.ts";
import { ensurePhoneConfirm, requireLogin } from "#www/chats/commands/registration-gates.ts";
import { forwardToSaved } from "#www/chats/commands/send-content.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { openForwardDialog } from "#www/dialogs/forward/forward-dialog.tsx";
import { openReportDialog } from "#www/dialogs/report/report-dialog.tsx";
import { votePollMessage } from "#www/message-view/content/poll/vote.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { copySelectedWords, getSelectedQuote } from "#www/message-view/selection/selected-words.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { MessageMenuAction } from "./message-menu-items.ts";

/** Asks first: the messages go for everybody. */
export const confirmRemoval =
  (keys: readonly MessageKey[], onRemoved?: () => void): AppThunk =>
  dispatch => {
    // Runs only on confirmation. The callback follows as soon as the removal has been dispatched
    // and does not wait for an outcome.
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

/** An address or a number is copied as one would write it. */
export const stripContactScheme = (url: string) => url.replace(/^(mailto|tel):/, "");

/**
 * Stripping the scheme also tells the kinds apart: "tel:123" becomes "123", which differs from the
 * input, so the phone notice is used. A web link comes through unchanged and gets the link notice,
 * whatever the contact notice was computed as.
 */
function copyLink(url: string) {
  const contactNotice = url.startsWith("mailto:") ? "chat.email_copied" : "chat.phone_copied";
  const text = stripContactScheme(url);
  void copyWithNotice(text, undefined, text === url ? "chat.link_copied" : contactNotice);
}

/** Does what an item of the message's menu says. */
export const runMessageMenuAction =
  (action: MessageMenuAction, message: MessageRecord, meta: MessageMenuMeta): AppThunk =>
  dispatch => {
    const { chatId, timestamp } = message;
    // Only the two key fields are passed on, so commands get a plain key and not the whole record.
    const key: MessageKey = { chatId, timestamp };
    const { forwarded } = meta;
    // Wraps an action in the phone gate. The purpose becomes part of the source name: "edit" gives
    // "web_messenger__edit_message".
    const withPhone = (purpose: string, run: () => void) =>
      void dispatch(ensurePhoneConfirm(run, { chatId, source: `web_messenger__${purpose}_message` }));
    // Partial because FILE_ACTIONS, USER_REACTIONS and SEEN_TIME have no handler here; the menu
    // draws them in their own way. Running one of them through this table does nothing.
    const actions: Partial<Record<MessageMenuAction, () => void>> = {
      SHOW_IN_CHAT: () => dispatch(goToMessageIfReadable(key)),
      // The reply is set up first and the composer of the same chat focused after it, so the user
      // can type at once.
      REPLY: () => {
        dispatch(replyWithMessage(key));
        focusComposer(chatId);
      },
      WRITE_IN_THREAD: () => dispatch(openThread({ threadData: key })),
      FORWARD: () =>
        dispatch(
          requireLogin(() => openForwardDialog({ messagesKeys: [key], source: "from_menu" }), {
            source: "web_messenger__forward_message",
          }),
        ),
      FORWARD_TO_SAVED: () => dispatch(forwardToSaved(key)),
      // The quote is read at the moment of the click, so the text selection must still exist then.
      QUOTE_SELECTED: () => {
        dispatch(replyWithQuote(key, getSelectedQuote()));
        focusComposer(chatId);
      },
      COPY_MESSAGE_JOIN_LINK: () => dispatch(copyMessageJoinLink(key)),
      // Both steps sit inside the gate, so the composer does not enter editing before the phone is
      // confirmed.
      EDIT: () =>
        withPhone("edit", () => {
          dispatch(startMessageEdit(key));
          focusComposer(chatId);
        }),
      // An empty list of answers takes the vote back. For a poll inside a forwarded message the
      // first key names the message with the poll, and the key of the carrier goes along as the
      // third argument.
      UNVOTE: () => void dispatch(forwarded ? votePollMessage(forwarded, [], key) : votePollMessage(key, [])),
      REPORT: () => openReportDialog(key),
      COPY_CALL_GUID: () => dispatch(copyCallGuid(key)),
      COPY_MEETING_ID: () => dispatch(copyMeetingId(key)),
      COPY_TEXT: () => dispatch(copyMessageText(key)),
      COPY_SELECTED: () => void copySelectedWords(),
      // The link comes from what was pointed at, not from the message, and may be missing; then
      // nothing is copied.
      COPY_URL: () => meta.url && copyLink(meta.url),
      SELECT: () => dispatch(selectionActions.toggle(key)),
      PIN: () => withPhone("pin", () => void dispatch(pinMessage(key))),
      // Shares its command with the next entry, since it is a toggle. Which of the two is offered
      // is decided by the item definitions.
      MAKE_IMPORTANT: () => dispatch(toggleMessageImportant(key)),
      REVOKE_IMPORTANT: () => dispatch(toggleMessageImportant(key)),
      MARK_UNSEEN: () => dispatch(markChatUnseen(chatId, timestamp)),
      // Two questions in a row: the phone gate, then the confirmation popup. Only the second one's
      // answer removes the message.
      REMOVE: () => withPhone("remove", () => dispatch(confirmRemoval([key]))),
    };
    actions[action]?.();
  };
