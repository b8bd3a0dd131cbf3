/*
 * Renders the parent message of a thread as a compact row, with a button that leads to it in its
 * chat. The row is drawn from the parent record that the thread selector gives, so it does not
 * depend on the message being loaded in the chat.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { goToKnownMessage } from "#www/chats/commands/go-to-readable-message.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import { MessageRow } from "#www/message-view/row/message-row.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import "./thread-parent-message.css";

function GoToParentButton({ parent }: { parent: MessageKey }) {
  const dispatch = useAppDispatch();
  return (
    <SpriteIconButton
      iconId="chat-in-outline"
      design="secondary"
      ARIARole="link"
      ARIALabel={i18n("threads.a11y.go_to_parent_message")}
      uiLoggerScope="btn_go_to_parent_message"
      onClick={() => dispatch(goToKnownMessage(parent))}
    />
  );
}

/** What the thread is about, above all that was said to it. */
export function ThreadParentMessage({ threadId }: { threadId: string }) {
  const parent = useAppSelector(state => getThreadParentMessage(state, threadId));
  // The button appears only when the message is found in the store by its own key, since the
  // command behind it is for known messages.
  const isInChat = useAppSelector(state => !!parent && getMessage(state, parent) !== undefined);
  // Hooks must run in the same order on each render, so this return comes after both selectors.
  if (!parent) return null;
  return (
    <div className="vesk-thread-parent">
      <MessageRow
        chatId={parent.chatId}
        timestamp={parent.timestamp}
        detachedMessage={parent}
        compact
        disableThreadData
        disableDateDivider
        isActiveThreadParentMessage
        overlayControls={isInChat && <GoToParentButton parent={parent} />}
      />
    </div>
  );
}
