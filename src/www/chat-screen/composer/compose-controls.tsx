/*
 * Draws the buttons beside the text: silent, important and the emoji picker. Whether a message is
 * silent or important lives in the store, where undefined means that the choice is not offered,
 * while false means that it is offered and off. The one piece of local state remembers that
 * importance was marked, so its button does not vanish in the middle of a message.
 */
import { memo, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { openEmojiPicker } from "#www/chat-screen/emoji/emoji-picker.tsx";
import { toggleComposeImportant, toggleComposeSilent } from "#www/chats/commands/compose-options.ts";
import { isComposeImportant } from "#www/chats/selectors/chat-capabilities.ts";
import { isComposeSilent } from "#www/chats/selectors/compose-selectors.ts";
import { openTooltipPopup } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { IconId } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { HoverOpenPopup } from "#www/uikit/kit/popup/hover-open-popup.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";

interface ComposeControlsProps {
  readonly chatId: string;
  /**
   * Decides whether an unmarked message is offered the button for importance.
   */
  readonly isTextEmpty: boolean;
  readonly disabled: boolean;
}

/** An ordinary message that is being written needs no button for importance; one that was marked keeps it. */
function useImportantShown(important: boolean | undefined, isTextEmpty: boolean): boolean {
  // Outlives the mark itself: whoever takes the mark off while writing still sees the button and
  // can put it back.
  const [wasMarked, setWasMarked] = useState(false);
  // State is set during the render, so React renders again before anything reaches the screen. The
  // check of wasMarked keeps this from looping.
  if (important && !wasMarked) setWasMarked(true);
  // Forgotten once the mark is off and the text is empty, or when importance is no longer offered.
  // For example: mark, write, unmark, and the button stays; clear the text and write anew, and it
  // is gone.
  if (!important && wasMarked && (isTextEmpty || important === undefined)) setWasMarked(false);
  return important !== undefined && (isTextEmpty || wasMarked);
}

interface ToggleProps {
  readonly iconId: IconId;
  readonly text: string;
  /**
   * Sets both the look and aria-pressed, so that eyes and screen readers are told the same.
   */
  readonly isOn: boolean;
  readonly disabled: boolean;
  /**
   * A place in the keyboard order, which ComposeToggle turns into a tabIndex itself.
   */
  readonly slot: number;
  readonly uiLoggerScope: string;
  readonly onToggle: () => void;
}

/** One way to send the next message, with its name under the resting pointer. */
function ComposeToggle({ iconId, text, isOn, disabled, slot, uiLoggerScope, onToggle }: ToggleProps) {
  const dispatch = useAppDispatch();
  // Falls back to 0, so a toggle for which the context gives no index can still be reached with
  // Tab.
  const tabIndex = useGetTabIndex()(slot) ?? 0;
  return (
    <HoverOpenPopup onOpenPopup={element => dispatch(openTooltipPopup({ text }, element))}>
      <SpriteIconButton
        iconId={iconId}
        design={isOn ? "toggler_active" : "toggler"}
        ARIALabel={text}
        aria-pressed={isOn}
        disabled={disabled}
        tabIndex={tabIndex}
        onClick={onToggle}
        uiLoggerScope={uiLoggerScope}
      />
    </HoverOpenPopup>
  );
}

/** What can be added to the message being written. */
export const ComposeControls = memo(function ComposeControls({ chatId, isTextEmpty, disabled }: ComposeControlsProps) {
  const dispatch = useAppDispatch();
  const important = useAppSelector(state => isComposeImportant(state, chatId));
  const silent = useAppSelector(state => isComposeSilent(state, chatId));
  // Needs the raw value with its undefined, which a conversion to a boolean would lose.
  const isImportantShown = useImportantShown(important, isTextEmpty);
  const getTabIndex = useGetTabIndex();
  // The emoji button tells the picker whether detail is 0, as it is for a click made with the
  // keyboard, where no pointer was pressed.
  return (
    <>
      {silent !== undefined && (
        <ComposeToggle
          iconId="notification-off-outline"
          text={i18n("chat.mark_as_silent")}
          isOn={silent}
          disabled={disabled}
          slot={TabIndexSlot.MAKE_SILENT}
          uiLoggerScope="btn_silent"
          onToggle={() => dispatch(toggleComposeSilent(chatId))}
        />
      )}
      {isImportantShown && (
        <ComposeToggle
          iconId="important-outline"
          text={i18n("chat.mark_as_important")}
          isOn={!!important}
          disabled={disabled}
          slot={TabIndexSlot.MAKE_IMPORTANT}
          uiLoggerScope="btn_important"
          onToggle={() => dispatch(toggleComposeImportant(chatId))}
        />
      )}
      <SpriteIconButton
        iconId="emoji-outline"
        ARIALabel={i18n("a11y.emoji_picker")}
        ARIAHasPopup="dialog"
        disabled={disabled}
        tabIndex={getTabIndex(TabIndexSlot.EMOJI_PICKER)}
        onClick={({ currentTarget, detail }) => dispatch(openEmojiPicker(chatId, currentTarget, detail === 0))}
        uiLoggerScope="btn_emoji"
      />
    </>
  );
});
