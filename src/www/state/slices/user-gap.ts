/*
 * Keeps the absences of users by guid. An update names only the users that changed; the others
 * keep their lists.
 */
import { Map as ImmutableMap } from "immutable";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import type { UserGap } from "#www/transport/registry/user-methods.ts";

export interface UserGapState {
  users: ImmutableMap<string, UserGap[]>;
}

const userGap = createActionNamespace("userGap");

export const userGapActions = {
  /** Null: the user has no absences any more. */
  update: userGap.createAction("update", (users: Record<string, { gaps: UserGap[] } | null>) => ({ users })),
};

export const userGapReducer = createSliceReducer<UserGapState>({ users: ImmutableMap() }).add(
  userGapActions.update,
  (state, { users }) => ({
    users: state.users.withMutations(gapsByGuid => {
      // The batch works on one mutable copy, so many users cost no map each.
      for (const [guid, info] of Object.entries(users)) {
        // The new list replaces the old one. An empty list is still stored; only null removes the
        // user.
        if (info) gapsByGuid.set(guid, info.gaps);
        else gapsByGuid.delete(guid);
      }
    }),
  }),
);
