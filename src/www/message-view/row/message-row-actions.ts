/*
 * Turns presses on a message into commands. messageRowActions binds a dispatch, the key of one
 * message and a logging function into a set of handlers, while getMenuMeta reads from the pressed
 * element what the menu has to know about that spot. No state is kept here: the handlers close
 * over chatId and timestamp, so a caller has to build them anew when either changes.
 */
import type { MouseEvent } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { replyWithMessage } from "#www/chats/commands/compose-commands.ts";
import { copyWithNotice } from "#www/chats/commands/copy-text.ts";
import { revealModeratedMessage } from "#www/chats/commands/message-commands.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { sendBotCommand } from "#www/chats/commands/send-content.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { retryOrExplain } from "#www/message-view/failed-upload/retry-or-explain.tsx";
import { openImportantMessages } from "#www/message-view/important/open-important-messages.ts";
import { openMessageMenu } from "#www/message-view/menu/message-menu.tsx";
import { openReactions } from "#www/message-view/reactions/open-reactions.ts";
import { selectMessageRange } from "#www/message-view/selection/selection-commands.ts";
import { getSelectedWords } from "#www/message-view/selection/selection-in-message.ts";
import { openContactCard, openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { openAlertPopup, openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppDispatch } from "#www/state/types.ts";

/**
 * Climbs from the pressed element to the nearest link, picture and forwarded message. A press on
 * plain text yields undefined for all three, and the selection is read at the moment of the press.
 */
function getMenuMeta({ target }: MouseEvent<HTMLElement>): MessageMenuMeta {
  // An event target need not be an element, and only elements have closest. The type parameter is
  // a promise by the caller, not checked at run time.
  const find = <Found extends HTMLElement>(selector: string) =>
    target instanceof Element ? target.closest<Found>(selector) : null;
  const link = find<HTMLAnchorElement>("a[href]");
  // Later the element is tested and not its number, so the first picture, with index 0, is not
  // lost.
  const picture = find("[data-gallery-index]");
  const forwarded = find(".vesk-forwarded-message")?.querySelector<HTMLElement>("[data-timestamp]");
  // Data attributes are strings, hence the Number below; without a chatId the press counts as
  // outside any forwarded message.
  const { chatId, timestamp } = forwarded?.dataset ?? {};
  return {
    hasSelectedText: !!getSelectedWords(),
    url: link?.href,
    galleryIndex: picture ? Number(picture.dataset.galleryIndex) : undefined,
    forwarded: chatId ? { chatId, timestamp: Number(timestamp) } : undefined,
  };
}

/** What can be done with one message by pressing on it. */
export const messageRowActions = (
  dispatch: AppDispatch,
  { chatId, timestamp, isThreadParent }: MessageKey & Pick<MessageMenuMeta, "isThreadParent">,
  hit: UiHit,
) => {
  // Built afresh from two fields, so that isThreadParent does not travel along with the key into
  // commands and the store.
  const key: MessageKey = { chatId, timestamp };
  const openUser = (guid: string) => void dispatch(openUserCard({ guid, sourceChatId: chatId }));
  return {
    onUserClick: openUser,
    /** A channel speaks for itself, whoever writes in it. */
    onAuthorClick: (guid: string) =>
      isChannelId(chatId) ? void dispatch(openContactCard({ chatId }, { push: "top" })) : openUser(guid),
    onCommandClick: (command: string) => void dispatch(sendBotCommand(chatId, command)),
    // Logged only after the copying has ended, since the status depends on its result.
    onCopy: async (text: string) => hit("copy_code_block", { status: (await copyWithNotice(text)) ? "ok" : "failed" }),
    onMenu: (event: MouseEvent<HTMLElement>) => {
      const isOpen = dispatch(openMessageMenu(key, event, { ...getMenuMeta(event), isThreadParent }, hit));
      // The browser's own response is held back only if a menu did open; the result also goes to
      // the caller.
      if (isOpen) event.preventDefault();
      return isOpen;
    },
    // The element is taken out of the event at once, as currentTarget holds only while the event
    // is being handled.
    onReactClick: ({ currentTarget }: MouseEvent<HTMLElement>) => void dispatch(openReactions(key, currentTarget)),
    onThreadClick: () => void dispatch(openThread({ threadData: key, toggle: true, hit })),
    onImportantClick: () => openImportantMessages(chatId, "msg"),
    // With Shift the press selects a range that this message takes part in; without it, the
    // message alone is switched on or off.
    onSelectClick: ({ shiftKey }: MouseEvent<HTMLElement>) =>
      void dispatch(shiftKey ? selectMessageRange(key) : selectionActions.toggle(key)),
    onReplyClick: () => void dispatch(replyWithMessage(key)),
    onResendClick: () => void dispatch(retryOrExplain(key)),
    // Pressing only asks; the message is revealed from onConfirm, so dismissing the question
    // without confirming leaves it hidden.
    onRevealClick: () => {
      const children = i18n("chat.moderation.show_confirm");
      const onConfirm = () => dispatch(revealModeratedMessage(key));
      dispatch(openConfirmPopup({ children, confirmText: i18n("common.open"), onConfirm }));
    },
    onTranslationNoticeClick: () =>
      void dispatch(
        openAlertPopup(i18n("translations.error_info.title").trim(), i18n("translations.error_info.description")),
      ),
  };
};
