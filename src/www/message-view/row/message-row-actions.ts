import type { MouseEvent } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { replyWithMessage } from "#www/chats/commands/compose-commands.ts";
import { copyWithNotice } from "#www/chats/commands/copy-text.ts";
import { revealModeratedMessage } from "#www/chats/commands/message-commands.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { sendBotCommand } from "#www/chats/commands/send-content.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { retryMessage } from "#www/content/upload/send-files.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { openMessageMenu } from "#www/message-view/menu/message-menu.tsx";
import { openReactions } from "#www/message-view/reactions/open-reactions.ts";
import { selectMessageRange } from "#www/message-view/selection/selection-commands.ts";
import { getSelectedWords } from "#www/message-view/selection/selection-in-message.ts";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppDispatch } from "#www/state/types.ts";

function getMenuMeta({ target }: MouseEvent<HTMLElement>): MessageMenuMeta {
  const find = <Found extends HTMLElement>(selector: string) =>
    target instanceof Element ? target.closest<Found>(selector) : null;
  const link = find<HTMLAnchorElement>("a[href]");
  const picture = find("[data-gallery-index]");
  const { chatId, timestamp } = find(".vesk-forwarded-message [data-timestamp]")?.dataset ?? {};
  return {
    hasSelectedText: !!getSelectedWords(),
    url: link?.href,
    galleryIndex: picture ? Number(picture.dataset.galleryIndex) : undefined,
    onOpenPicture: picture ? () => picture.click() : undefined,
    forwarded: chatId ? { chatId, timestamp: Number(timestamp) } : undefined,
  };
}

/** What can be done with one message by pressing on it. */
export const messageRowActions = (dispatch: AppDispatch, { chatId, timestamp }: MessageKey) => {
  const key: MessageKey = { chatId, timestamp };
  return {
    onUserClick: (guid: string) => void dispatch(openUserCard({ guid, sourceChatId: chatId })),
    onCommandClick: (command: string) => void dispatch(sendBotCommand(chatId, command)),
    onCopy: (text: string) => void copyWithNotice(text),
    onMenu: (event: MouseEvent<HTMLElement>) => {
      const isOpen = dispatch(openMessageMenu(key, event, getMenuMeta(event)));
      if (isOpen) event.preventDefault();
      return isOpen;
    },
    onReactClick: ({ currentTarget }: MouseEvent<HTMLElement>) => void dispatch(openReactions(key, currentTarget)),
    onThreadClick: () => void dispatch(openThread({ threadData: key, toggle: true })),
    onSelectClick: ({ shiftKey }: MouseEvent<HTMLElement>) =>
      void dispatch(shiftKey ? selectMessageRange(key) : selectionActions.toggle(key)),
    onReplyClick: () => void dispatch(replyWithMessage(key)),
    onResendClick: () => void dispatch(retryMessage(key)),
    onRevealClick: () => {
      const children = i18n("chat.moderation.show_confirm");
      const onConfirm = () => dispatch(revealModeratedMessage(key));
      dispatch(openConfirmPopup({ children, confirmText: i18n("common.open"), onConfirm }));
    },
  };
};
