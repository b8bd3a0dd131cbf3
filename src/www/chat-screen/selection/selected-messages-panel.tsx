/*
 * Renders a toolbar with the count of selected messages and the actions they allow. The selection
 * in the store decides both, and buttons and hotkeys go through one runner that dispatches the
 * chosen action for this chat. The panel asks for focus when it appears and gives it to the
 * composer when it goes.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { runSelectionMenuAction } from "#www/message-view/menu/selection-menu-actions.ts";
import {
  buildSelectionMenuActions,
  getSelectionItem,
  getSelectionTitle,
  type SelectionMenuAction,
} from "#www/message-view/menu/selection-menu-items.ts";
import {
  getSelectedMessageKeys,
  getSelectedMessages,
  getSelectionSource,
} from "#www/message-view/selection/message-selection.ts";
import { useAppDispatch, useAppSelector, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { useAutofocus } from "#www/uikit/services/focus/autofocus.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useAppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { useHotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import { useResponsiveCssProps } from "#www/uikit/services/layout/use-responsive-css-props.ts";
import "./selected-messages-panel.css";

const block = appBlock("selected-messages-panel");

/** Takes the place of the composer while messages are selected. */
export function SelectedMessagesPanel({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const source = getSelectionSource(chatId);
  const { length } = useAppSelector(state => getSelectedMessageKeys(state, source));
  // Flattening makes a new array each time, so the shallow comparison is what prevents a render on
  // every store change. The groups of the menu are lost on purpose here, as the toolbar is one
  // row.
  const actions = useShallowSelector(
    state => buildSelectionMenuActions(state, getSelectedMessages(state, source)).flat(),
    [source],
  );
  // The actions serve as the hash, and their array keeps its identity while its items are equal.
  const { ref } = useResponsiveCssProps<HTMLDivElement>({ gap: 40, paddings: 16, hash: actions });
  const tabIndex = useGetTabIndex()(TabIndexSlot.MESSAGE_ACTIONS);
  // Gives back a handler and dispatches only when that is called, so it can be used during render.
  const run = (action: SelectionMenuAction) => () => dispatch(runSelectionMenuAction(action, chatId));

  useAutofocus({ focusRef: ref, focusToContainer: true });
  // Only a cleanup: it runs when the panel goes, or with the former chatId when the chat changes.
  useEffect(() => () => focusComposer(chatId), [chatId]);
  useHotkey({ keyCode: "Escape", preventDefault: true, listener: run("UNSELECT") });
  // Without the copy action among those offered there is no listener, so the hotkey follows the
  // same rule as the button.
  useAppHotkey({
    name: "CopySelectedMessages",
    isGlobal: true,
    preventDefault: true,
    listener: actions.includes("COPY_MESSAGES_SELECTED") ? run("COPY_MESSAGES_SELECTED") : undefined,
  });

  // A compact button shows the icon alone; the text remains as its label for screen readers.
  const renderButton = (action: SelectionMenuAction, isCompact = false) => {
    const { icon, textKey } = getSelectionItem(action);
    const text = i18n(textKey);
    return (
      <SpriteIconButton key={action} iconId={icon} ARIALabel={text} tabIndex={tabIndex} onClick={run(action)}>
        {!isCompact && text}
      </SpriteIconButton>
    );
  };
  // Serves both as the visible count and as the name of the toolbar.
  const countText = getSelectionTitle(length);
  return (
    <div ref={ref} className={block()} role="toolbar" aria-label={countText}>
      <div className={block("side")}>
        {renderButton("UNSELECT", true)}
        <span className={block("count")}>{countText}</span>
      </div>
      <div className={block("side")}>
        {actions.filter(action => action !== "UNSELECT").map(action => renderButton(action))}
      </div>
    </div>
  );
}
