import { useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { requireLogin } from "#www/chats/commands/registration-gates.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { canShareFromChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { canForwardMessage, canRemoveMessage, canReplyToMessage } from "#www/chats/selectors/message-permissions.ts";
import { openForwardDialog } from "#www/dialogs/forward/forward-dialog.tsx";
import { confirmRemoval } from "#www/message-view/menu/message-menu-actions.ts";
import { getSelectedMessageKeys, getSelectedMessages } from "#www/message-view/selection/message-selection.ts";
import { copySelectedMessages, replyToSelected } from "#www/message-view/selection/selection-commands.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { IconId } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { useAutofocus } from "#www/uikit/services/focus/autofocus.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useAppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { useHotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import "./selected-messages-panel.css";

const block = appBlock("selected-messages-panel");

export const getSelectionSource = (chatId: string) => (isThreadId(chatId) ? "thread" : "chat");

/** An action is offered when every selected message allows it. */
function panelState(state: RootState, chatId: string) {
  const messages = getSelectedMessages(state, getSelectionSource(chatId));
  return {
    keys: getSelectedMessageKeys(state, getSelectionSource(chatId)),
    canReply: messages.length === 1 && messages.every(message => canReplyToMessage(state, message)),
    canForward: messages.length > 0 && messages.every(message => canForwardMessage(state, message)),
    canCopy: canShareFromChat(state, chatId),
    canRemove: messages.every(message => canRemoveMessage(state, message)),
  };
}

interface ActionProps {
  readonly icon: IconId;
  readonly textKey: string;
  readonly onClick: () => void;
}

function Action({ icon, textKey, onClick }: ActionProps) {
  const getTabIndex = useGetTabIndex();
  return (
    <SpriteIconButton
      iconId={icon}
      ARIALabel={i18n(textKey)}
      tabIndex={getTabIndex(TabIndexSlot.MESSAGE_ACTIONS)}
      onClick={onClick}
    >
      {i18n(textKey)}
    </SpriteIconButton>
  );
}

/** Takes the place of the composer while messages are selected. */
export function SelectedMessagesPanel({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const { keys, canReply, canForward, canCopy, canRemove } = useShallowSelector(
    state => panelState(state, chatId),
    [chatId],
  );
  const element = useRef<HTMLDivElement>(null);
  const getTabIndex = useGetTabIndex();
  const clear = () => dispatch(selectionActions.clear());
  const copy = () => void dispatch(copySelectedMessages(chatId));
  const remove = () => dispatch(confirmRemoval(keys, clear));

  useAutofocus({ focusRef: element, focusToContainer: true });
  useHotkey({ keyCode: "Escape", preventDefault: true, listener: clear });
  useAppHotkey({
    name: "CopySelectedMessages",
    isGlobal: true,
    preventDefault: true,
    listener: canCopy ? copy : undefined,
  });

  const countText = i18n("chat.selected_messages", {
    plural_messages: i18n("chat.plural_messages", null, keys.length),
  });
  return (
    <div ref={element} className={block()} role="toolbar" aria-label={countText}>
      <SpriteIconButton
        iconId="close-outline"
        ARIALabel={i18n("common.cancel")}
        tabIndex={getTabIndex(TabIndexSlot.MESSAGE_ACTIONS)}
        onClick={clear}
      />
      <span className={block("count")}>{countText}</span>
      {canReply && (
        <Action
          icon="reply-outline"
          textKey="common.reply"
          onClick={() => dispatch(requireLogin(() => dispatch(replyToSelected())))}
        />
      )}
      {canForward && (
        <Action
          icon="forward-outline"
          textKey="common.forward"
          onClick={() => dispatch(requireLogin(() => openForwardDialog(keys, clear)))}
        />
      )}
      {canCopy && <Action icon="copy-outline" textKey="common.copy" onClick={copy} />}
      {canRemove && <Action icon="trash-outline" textKey="common.remove" onClick={remove} />}
    </div>
  );
}
