import { memo, useEffect, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./send-button.css";

export interface RateLimit {
  /** Milliseconds, 0 without a limit. */
  readonly waitForMs: number;
  readonly startTimestamp: number;
}

const clockStep = 50;

const getRemainingWait = ({ waitForMs, startTimestamp }: RateLimit) =>
  Math.min(waitForMs, Math.max(0, startTimestamp + waitForMs - Date.now()));

function useRemainingWait(limit: RateLimit): number {
  const { waitForMs, startTimestamp } = limit;
  const [remaining, setRemaining] = useState(() => getRemainingWait(limit));
  useEffect(() => {
    const update = () => {
      const next = getRemainingWait({ waitForMs, startTimestamp });
      setRemaining(next);
      if (next === 0) clearInterval(timer);
    };
    const timer = setInterval(update, clockStep);
    update();
    return () => clearInterval(timer);
  }, [waitForMs, startTimestamp]);
  return remaining;
}

/** A ring that empties; the share is in percent. */
const ProgressRing = ({ percent }: { percent: number }) => (
  <svg className="vesk-progress-ring" viewBox="0 0 32 32" aria-hidden="true">
    <circle className="vesk-progress-ring__track" cx="16" cy="16" r="15" />
    <circle cx="16" cy="16" r="15" pathLength="100" strokeDasharray={`${percent} 100`} />
  </svg>
);

interface SendButtonProps {
  readonly disabled: boolean;
  readonly rateLimit: RateLimit;
  readonly onSubmit: () => void;
}

export const SendButton = memo(function SendButton({ disabled, rateLimit, onSubmit }: SendButtonProps) {
  const remaining = useRemainingWait(rateLimit);
  const tabIndex = useGetTabIndex()(TabIndexSlot.SEND_OR_VOICE) ?? 0;
  const common = { onClick: onSubmit, ARIALabel: i18n("chat.send_msg"), tabIndex, uiLoggerScope: "btn_send" };
  if (!disabled && remaining > 0) {
    return (
      <SpriteIconButton {...common} iconId="time-outline">
        <ProgressRing percent={(remaining / rateLimit.waitForMs) * 100} />
      </SpriteIconButton>
    );
  }
  return <SpriteIconButton {...common} iconId="send-solid" design="submit" disabled={disabled} rtlSupport />;
});
