/*
 * Offers two notices that are pressable lines with an icon: one for a message that failed, one for
 * a translation error. Both are thin wrappers around one private component, which owns the markup
 * and the press. They fix icon, wording and logging scope, so a caller supplies only what a press
 * does.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./row-notices.css";

const block = appBlock("row-notice");

interface RowNoticeProps {
  readonly icon: IconId;
  readonly text: string;
  /**
   * Sets the failure modifier of the class; the translation notice leaves it out.
   */
  readonly isFailure?: boolean;
  readonly onClick: () => void;
  readonly uiLoggerScope: string;
}

/** A line under a message that something is amiss with, and what can be done about it. */
const RowNotice = ({ icon, text, isFailure, onClick, uiLoggerScope }: RowNoticeProps) => (
  <Pressable onPress={onClick} uiLoggerScope={uiLoggerScope}>
    <button type="button" className={block({ failure: isFailure })} tabIndex={-1}>
      <SpriteIcon id={icon} size="sm" />
      {text}
    </button>
  </Pressable>
);

/**
 * Two translated strings make one text, the failure first and the offer to retry after a full
 * stop.
 */
export const FailureNotice = ({ onClick }: { onClick: () => void }) => (
  <RowNotice
    icon="warning-outline"
    text={`${i18n("message.failed")}. ${i18n("common.retry")}`}
    isFailure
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
