/*
 * Starts and stops what depends on a chat being in view. Entering and leaving both report to the
 * task scheduler and to one shared controller of visitor subscriptions, so each entry should be
 * matched by a leave with the same chat id.
 */
import { LazyInstance } from "#shared/values/lazy-instance.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getChat, getRequestInviteHash, isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { HistorySubscriptionController } from "#www/state/controllers/history-subscription-controller.ts";
import type { AppThunk } from "#www/state/types.ts";
import { requestChatOpen } from "./chat-open-event.ts";
import { loadChatHistory } from "./load-history.ts";

/**
 * Built through a factory, so that loading this module does not itself ask for the app store.
 */
const visitorSubscriptions = new LazyInstance(() => new HistorySubscriptionController(getAppStore()));

/** A chat came into view: what waited for that runs now, and who only visits gets its news as well. */
export const handleChatEntered =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    // One snapshot serves all the checks below, so they judge the chat as it was before the
    // dispatches here.
    const state = getState();
    chatTaskScheduler.handleEnter(chatId);
    dispatch(requestChatOpen(chatId));
    if (!isChatSubscribed(state, chatId)) {
      visitorSubscriptions.get().subscribe(chatId, getRequestInviteHash(state, chatId));
    }
    if (getChat(state, chatId)?.lazy && !isThreadId(chatId)) {
      dispatch(loadChatHistory(chatId)).catch(() => {});
    }
  };

export function handleChatLeft(chatId: string): void {
  chatTaskScheduler.handleLeave(chatId);
  // Runs for chats that were never subscribed here as well, as entering skips those the user is
  // subscribed to.
  visitorSubscriptions.get().unsubscribe(chatId);
}
