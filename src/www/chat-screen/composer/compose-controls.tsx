import { memo, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { openEmojiPicker } from "#www/chat-screen/emoji/emoji-picker.tsx";
import { toggleComposeImportant, toggleComposeSilent } from "#www/chats/commands/compose-options.ts";
import { isComposeImportant } from "#www/chats/selectors/chat-capabilities.ts";
import { isComposeSilent } from "#www/chats/selectors/compose-selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";

interface ComposeControlsProps {
  readonly chatId: string;
  readonly isTextEmpty: boolean;
}

/** An ordinary message that is being written needs no button for importance; one that was marked keeps it. */
function useImportantShown(important: boolean | undefined, isTextEmpty: boolean): boolean {
  const [wasMarked, setWasMarked] = useState(false);
  if (important && !wasMarked) setWasMarked(true);
  if (!important && wasMarked && isTextEmpty) setWasMarked(false);
  return important !== undefined && (isTextEmpty || wasMarked);
}

/** What can be added to the message being written. */
export const ComposeControls = memo(function ComposeControls({ chatId, isTextEmpty }: ComposeControlsProps) {
  const dispatch = useAppDispatch();
  const important = useAppSelector(state => isComposeImportant(state, chatId));
  const silent = useAppSelector(state => isComposeSilent(state, chatId));
  const isImportantShown = useImportantShown(important, isTextEmpty);
  const getTabIndex = useGetTabIndex();
  return (
    <>
      {silent !== undefined && (
        <SpriteIconButton
          iconId="notification-off-outline"
          design={silent ? "toggler_active" : "toggler"}
          ARIALabel={i18n("chat.mark_as_silent")}
          title={i18n("chat.mark_as_silent")}
          tabIndex={getTabIndex(TabIndexSlot.MAKE_SILENT)}
          onClick={() => dispatch(toggleComposeSilent(chatId))}
          uiLoggerScope="btn_silent"
        />
      )}
      {isImportantShown && (
        <SpriteIconButton
          iconId="important-outline"
          design={important ? "toggler_active" : "toggler"}
          ARIALabel={i18n("chat.mark_as_important")}
          title={i18n("chat.mark_as_important")}
          tabIndex={getTabIndex(TabIndexSlot.MAKE_IMPORTANT)}
          onClick={() => dispatch(toggleComposeImportant(chatId))}
          uiLoggerScope="btn_important"
        />
      )}
      <SpriteIconButton
        iconId="emoji-outline"
        ARIALabel={i18n("a11y.emoji_picker")}
        ARIAHasPopup="dialog"
        tabIndex={getTabIndex(TabIndexSlot.EMOJI_PICKER)}
        onClick={({ currentTarget }) => dispatch(openEmojiPicker(chatId, currentTarget))}
        uiLoggerScope="btn_emoji"
      />
    </>
  );
});
