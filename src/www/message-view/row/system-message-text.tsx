/*
 * Shows the text of a system message, read from the store. For calls and meetings the text is
 * wrapped in a focusable note from which the message menu opens; for other messages the bare
 * string is returned, with no element around it. The menu is opened by dispatching a command with
 * the key of the message and the event.
 */
import type { MouseEvent, ReactNode } from "react";
import { isCallInfoMessage, isMeetingInfoMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { openMessageMenu } from "#www/message-view/menu/message-menu.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";

/** The note of a call has a menu: whoever asks about the call needs its id. */
function CallNote({ messageKey, children }: { messageKey: MessageKey; children: ReactNode }) {
  const dispatch = useAppDispatch();
  // The result of the dispatch is dropped with void, since nothing here waits for the menu.
  const openMenu = (event: MouseEvent<HTMLElement>) => void dispatch(openMessageMenu(messageKey, event, {}));
  return (
    <Pressable onMenu={openMenu}>
      <span role="note" tabIndex={-1} aria-haspopup="menu" data-focusable="true" data-open-menu-by-enter="true">
        {children}
      </span>
    </Pressable>
  );
}

export function SystemMessageText({ message }: { message: MessageRecord }) {
  const text = useAppSelector(state => getMessagePlainText(state, message));
  const isCall = isCallInfoMessage(message) || isMeetingInfoMessage(message);
  // The whole record is passed where a key is wanted, as it carries the chat id and timestamp
  // itself.
  return isCall ? <CallNote messageKey={message}>{text}</CallNote> : text;
}
