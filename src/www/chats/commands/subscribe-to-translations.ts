/*
 * Asks the backend for a chat's translations again and again through the task scheduler, and
 * returns the function that stops this. Each request names how long it is to last, taken from the
 * same constant as the pause between repeats.
 */
import { ignoreCanceled } from "#shared/async/cancellation.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { chatSubscriptionTimeout } from "#www/state/controllers/history-subscription-controller.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** Keeps the translations of a chat's new messages coming until the result is called. */
export const subscribeToTranslations =
  (chatId: string): AppThunk<() => void> =>
  (_, getState) => {
    const subscribe = () => {
      // Read anew for every request, so a repeat uses the invite hash that the store holds by
      // then.
      const inviteHash = getRequestInviteHash(getState(), chatId);
      const request = { chatId, inviteHash, duration: chatSubscriptionTimeout * 1000 };
      const additional = { transport: "ws", type: "TRANSLATION_MESSAGE", chatId };
      // A cancelled retry passes silently; other errors are logged and caught here, so they do not
      // reach the scheduler as a rejection.
      return retry(() => messengerApi.subscribeTranslations(request), { cancelInOffline: true }).catch(
        ignoreCanceled(error =>
          logAppError(error, { source: "backend", sourceMethod: "subscribeToTranslations", additional }),
        ),
      );
    };
    return taskScheduler.repeatable(
      subscribe,
      { timeout: repeats => (repeats > 1 ? chatSubscriptionTimeout : 0) },
      taskScheduler.hooks.synchronizedHookProvider(true),
    ).cancel;
  };
