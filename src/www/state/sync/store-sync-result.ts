/*
 * Puts the answer of a synchronisation into the store with one combined action and then tells the
 * chat task scheduler about the user and the loaded chats. The scheduler comes last, so that
 * whatever it starts finds the chats in the store.
 */
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { appActions } from "#www/state/slices/app.ts";
import { userStatusesActions } from "#www/state/slices/user-statuses.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { LatestHistories } from "./latest-histories.ts";

/** Brings the answer of a synchronisation into the store; from then on the client is ready. */
export const storeSyncResult =
  (user: WhoamiUser, { histories, chats, users, maxHistoryTimestamp }: LatestHistories): AppThunk =>
  dispatch => {
    // Readiness and histories travel in the same dispatch, so that the client is not declared
    // ready in one step and given its chats in another.
    dispatch(
      combineActions(
        push => {
          if (user.userStatus) push(userStatusesActions.update(user.userStatus));
          push(sharedActions.bootstrapSync());
          push(appActions.setReady(true));
        },
        sharedActions.updateHistory({
          histories,
          chats,
          users: [user, ...users],
          authId: user.guid,
          maxHistoryTimestamp,
          source: "synchronization",
        }),
      ),
    );
    chatTaskScheduler.handleUserAuth(user.guid);
    chatTaskScheduler.handleChatsLoaded();
  };
