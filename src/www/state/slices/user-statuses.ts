/*
 * Keeps the newest known status of each user by guid. Updates may arrive out of order, so their
 * timestamps decide which one stays.
 */
import { Map as ImmutableMap } from "immutable";
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export type UserStatusesState = ImmutableMap<string, UserStatusRecord>;

const userStatuses = createActionNamespace("userStatuses");

export const userStatusesActions = {
  update: userStatuses.createAction("update", (userStatus: UserStatusRecord, force?: boolean) => ({
    userStatus,
    force,
  })),
  clear: userStatuses.createAction("clear", (guid: string) => ({ guid })),
};

export const userStatusesReducer = createSliceReducer<UserStatusesState>(ImmutableMap())
  .add(userStatusesActions.update, (state, { userStatus, force }) => {
    const known = state.get(userStatus.guid);
    // With 100 stored, an update of 90 or 100 returns the same state and 101 is stored. With force
    // the timestamp does not matter, and an older status can replace a newer one.
    return known && !force && known.timestamp >= userStatus.timestamp ? state : state.set(userStatus.guid, userStatus);
  })
  .add(userStatusesActions.clear, (state, { guid }) => state.delete(guid));
