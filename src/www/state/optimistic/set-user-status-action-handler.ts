/*
 * Applies a status to the store before the backend has agreed, then confirms or undoes it. The
 * action is persisted first, the request is retried, and either outcome removes the persisted
 * copy. Failure reaches the caller through the callback and `onError`, since `handle` does not
 * rethrow a failed request.
 */
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { userStatusesSubscriptionController } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import { userStatusesActions } from "#www/state/slices/user-statuses.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { type ActionCallback, type HandledAction, ProactiveActionHandler } from "./proactive-action-handler.ts";

const getStored = (guid: string): UserStatusRecord | undefined => getAppStore().getState().userStatuses.get(guid);

/** Shows the user's new status at once. */
export class SetUserStatusActionHandler extends ProactiveActionHandler<"set_user_status", UserStatusRecord> {
  protected readonly type = "set_user_status";

  setStatus = (status: UserStatusRecord, callback?: ActionCallback): Promise<void> =>
    this.handle({ action: { id: this.type, type: this.type, value: status }, callback });

  async handle({ action, callback }: HandledAction<"set_user_status", UserStatusRecord>): Promise<void> {
    const { value: status } = action;
    const { guid, timestamp } = status;
    // Read before the update below, as the rollback needs the value that update replaces.
    const previous = getStored(guid);
    if (previous && previous.timestamp > timestamp) {
      // Set later on another device: this one is over, and must not come back with the next start.
      this.cleanByAction(action);
      callback?.();
      return;
    }
    this.persist(action);
    const { dispatch } = getAppStore();
    dispatch(userStatusesActions.update(status));
    try {
      const { messageInfo } = await retry(() => messengerApi.setUserStatus(status), { cancelInOffline: true });
      // The backend's timestamp takes the place of the client's in what is handed on.
      userStatusesSubscriptionController.handleUserStatus({ ...status, timestamp: messageInfo.timestamp });
      this.cleanByAction(action);
      callback?.();
    } catch (error) {
      this.cleanByAction(action);
      this.onError.dispatch(status);
      callback?.(error);
      // Undo only what is still ours: if 200 replaced 100 and 300 arrived meanwhile, the stored
      // 300 stays.
      if (getStored(guid)?.timestamp !== timestamp) return;
      // Without a previous status there is nothing to go back to, so the entry is cleared.
      dispatch(previous ? userStatusesActions.update(previous, true) : userStatusesActions.clear(guid));
    }
  }
}

export const setUserStatusActionHandler = new SetUserStatusActionHandler();
