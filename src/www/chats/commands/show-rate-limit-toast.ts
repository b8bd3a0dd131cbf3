/*
 * Shows the rate limit toast while a chat is open and reports it to telemetry, with the caller's
 * parameters or with the time left according to the store.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getCurrentChatId } from "#www/chats/navigation/navigate.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** Asks whoever writes too fast in the open chat to wait; `tts` are the seconds left. */
export const showRateLimitToast =
  (goalParams?: { chat_id: string; tts: number }): AppThunk =>
  (_, getState) => {
    const chatId = getCurrentChatId();
    if (!chatId) {
      return;
    }
    const limit = getState().rateLimit.get(chatId);
    // With a start at 10000, a wait of 7000 and the clock at 12500, 4500 milliseconds are left,
    // reported as 5 seconds. A wait already over gives 0.
    const left = limit ? Math.max(0, limit.startTimestamp + limit.waitForMs - Date.now()) : 0;
    toastService.show(i18n("chat.rate_limit_error"));
    tallyxCounter.reachGoal("RATE_LIMITER_TOAST_SHOWN", goalParams ?? { chat_id: chatId, tts: Math.ceil(left / 1000) });
  };
