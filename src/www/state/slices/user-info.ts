/*
 * Records for each user how the request for their details stands: under way, failed, or done with
 * the record. Every action replaces the whole entry.
 */
import { Map as ImmutableMap } from "immutable";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/**
 * The record can be reached only after a check that the status is "ok".
 */
export type UserInfoEntry = { status: "progress" | "error" } | { status: "ok"; user: UserRecord };
export type UserInfoState = ImmutableMap<string, UserInfoEntry>;

const userInfo = createActionNamespace("userInfo");
const withUserId = (userId: string) => ({ userId });

export const userInfoActions = {
  progress: userInfo.createAction("progress", withUserId),
  error: userInfo.createAction("error", withUserId),
  fetched: userInfo.createAction("fetched", (user: UserRecord) => ({ user })),
};

/**
 * A new progress or error drops a record fetched before. The first two actions use the id they are
 * given and fetched uses the record's guid, so both must agree for the result to replace the
 * progress entry.
 */
export const userInfoReducer = createSliceReducer<UserInfoState>(ImmutableMap())
  .add(userInfoActions.progress, (state, { userId }) => state.set(userId, { status: "progress" }))
  .add(userInfoActions.error, (state, { userId }) => state.set(userId, { status: "error" }))
  .add(userInfoActions.fetched, (state, { user }) => state.set(user.guid, { status: "ok", user }));
