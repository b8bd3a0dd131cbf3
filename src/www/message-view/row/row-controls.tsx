import { i18n } from "#shared/i18n/i18n.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import "./row-controls.css";

interface RowControlsProps {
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

interface RowNoticeProps {
  readonly icon: IconId;
  readonly text: string;
  readonly kind?: "failure";
  readonly onClick: () => void;
  readonly uiLoggerScope: string;
}

/** A line under a message that something is amiss with, and what can be done about it. */
const RowNotice = ({ icon, text, kind, onClick, uiLoggerScope }: RowNoticeProps) => (
  <Pressable onPress={onClick} uiLoggerScope={uiLoggerScope}>
    <button type="button" className={`vesk-row-notice${kind ? ` vesk-row-notice_${kind}` : ""}`} tabIndex={-1}>
      <SpriteIcon id={icon} size="sm" />
      {text}
    </button>
  </Pressable>
);

export const FailureNotice = ({ onClick }: { onClick: () => void }) => (
  <RowNotice
    icon="warning-outline"
    text={`${i18n("message.failed")}. ${i18n("common.retry")}`}
    kind="failure"
    onClick={onClick}
    uiLoggerScope="btn_resend"
  />
);

export const TranslationNotice = ({ onClick }: { onClick: () => void }) => (
  <RowNotice
    icon="time-outline"
    text={i18n("translations.error_info.title").trim()}
    onClick={onClick}
    uiLoggerScope="btn_translation_error"
  />
);
