/*
 * Joins the user to a thread or takes them out of it, and keeps the state of that request in the
 * ui slice. Both commands differ only in the registry call and the error text; changeMembership
 * does the rest. Its promise fulfils after a failed request too, so callers learn the outcome from
 * the ui state.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/**
 * Joining and leaving share this key, so a thread has one request state for both.
 */
export const getThreadRequestKey = (threadId: string): string => `thread_subscribtion_${threadId}`;

const changeMembership =
  (threadId: string, request: () => Promise<ChatRecord>, errorKey: string): AppThunk<Promise<void>> =>
  async dispatch => {
    const form = getThreadRequestKey(threadId);
    dispatch(uiActions.create(form));
    try {
      // The request is awaited before anything is dispatched; the new chat record and the success
      // then reach the store together.
      dispatch(combineActions(chatsActions.addChat(await request()), uiActions.success(form)));
    } catch (error) {
      dispatch(uiActions.error(form));
      toastService.showError(error, i18n(errorKey));
    }
  };

/** The user hears of every new answer. */
export const subscribeThread =
  (threadId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const users = { add: [getState().authId] };
    const request = async () => (await registryApi.changeChatMembers({ chat_id: threadId, users })).chat;
    return dispatch(changeMembership(threadId, request, "threads.error.subscription_was_failed"));
  };

export const unsubscribeThread = (threadId: string): AppThunk<Promise<void>> =>
  changeMembership(threadId, () => registryApi.leaveChat(threadId), "threads.error.unsubscription_was_failed");
