/*
 * Draws the composer's submit button in one of two looks: a clock with an emptying ring while a
 * wait runs, or the send icon. The remaining time comes from useRemainingWait and each render
 * derives the look from it, so no mode is stored. Both looks share the click handler, label and
 * tab index.
 */
import { memo, useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { useRemainingWait, type Wait } from "#www/foundations/react/use-remaining-wait.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./send-button.css";

const clockStep = 50;

/** A ring that empties; the share is in percent. */
const ProgressRing = ({ percent }: { percent: number }) => (
  <svg className="vesk-progress-ring" viewBox="0 0 32 32" aria-hidden="true">
    <circle className="vesk-progress-ring__track" cx="16" cy="16" r="15" />
    <circle cx="16" cy="16" r="15" pathLength="100" strokeDasharray={`${percent} 100`} />
  </svg>
);

interface SendButtonProps {
  readonly disabled: boolean;
  /** How long the chat still takes no other message. */
  readonly rateLimit: Wait;
  readonly onSubmit: () => void;
  readonly onClockShown?: (() => void) | undefined;
}

export const SendButton = memo(function SendButton({ disabled, rateLimit, onSubmit, onClockShown }: SendButtonProps) {
  const remaining = useRemainingWait(rateLimit, clockStep);
  // A disabled button doesn't show the clock, even while some of the wait is left.
  const isClock = !disabled && remaining > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each appearance counts once
  useEffect(() => {
    // The effect depends on isClock alone, so the ring's ticks don't report again, but a clock
    // that goes and comes back does.
    if (isClock) onClockShown?.();
  }, [isClock]);
  const tabIndex = useGetTabIndex()(TabIndexSlot.SEND_OR_VOICE) ?? 0;
  const common = { onClick: onSubmit, ARIALabel: i18n("chat.send_msg"), tabIndex, uiLoggerScope: "btn_send" };
  if (isClock) {
    // With 1500 left of a waitForMs of 6000 the ring gets 25, a quarter of its path length of 100.
    return (
      <SpriteIconButton {...common} iconId="time-outline">
        <ProgressRing percent={(remaining / rateLimit.waitForMs) * 100} />
      </SpriteIconButton>
    );
  }
  return <SpriteIconButton {...common} iconId="send-solid" design="submit" disabled={disabled} rtlSupport />;
});
