/*
 * Waits five seconds and then asks for the last message of one chat, unless a message of the
 * wanted time or a later one is there by then. The call itself returns at once, and failures end
 * in the log.
 */
import { ignoreCanceled } from "#shared/async/cancellation.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** The push is usually only late. */
const catchUpDelay = 5000;

/** Makes sure that a chat's message of the given time arrives, by push or by asking. */
export function synchronizeChatHistory(
  { dispatch, getState }: Pick<AppStore, "dispatch" | "getState">,
  chatId: string,
  timestamp: number,
): void {
  const request = async () => {
    // Checked again on each attempt, so a push that comes between two of them spares the next
    // request. A chat without messages in the store counts as 0.
    if ((getState().messages.chats.get(chatId)?.lastTimestamp ?? 0) >= timestamp) return;
    const history = await messengerApi.requestChatHistory({ ChatId: chatId, Limit: 1, ChatDataFilter: {} });
    dispatch(sharedActions.updateHistory({ ...history, authId: getState().authId, source: "syncChatHistory" }));
  };
  // Being cancelled, as when the client goes offline, is no failure and is not logged.
  const handleError = ignoreCanceled(error =>
    logAppError(error, { source: "backend", sourceMethod: "synchronizeChatHistory" }),
  );
  taskScheduler.delayed(
    () => retry(request, { cancelInOffline: true }).catch(handleError),
    { timeout: catchUpDelay },
    taskScheduler.hooks.cancelInOffline,
  );
}
