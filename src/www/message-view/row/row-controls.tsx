/*
 * Draws up to two icon buttons, one that leads to the thread and one for reacting, and keeps no
 * state. The caller decides which of them exist by the handlers it passes.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import type { PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";

interface RowControlsProps {
  /**
   * Undefined leaves the button out altogether; it is not drawn as disabled. The same goes for the
   * handler below.
   */
  readonly onThreadClick: PressHandler | undefined;
  readonly onReactClick: PressHandler | undefined;
}

/** What can be done with a message by one press, beside it. */
export const RowControls = ({ onThreadClick, onReactClick }: RowControlsProps) => (
  <>
    {onThreadClick && (
      <SpriteIconButton
        iconId="chat-thread-outline"
        ARIALabel={i18n("common.write_in_thread")}
        onClick={onThreadClick}
        uiLoggerScope="btn_go_to_thread"
      />
    )}
    {onReactClick && (
      <SpriteIconButton
        iconId="emoji-add-outline"
        ARIALabel={i18n("settings.reactions.title")}
        onClick={onReactClick}
        uiLoggerScope="btn_react"
      />
    )}
  </>
);
