/*
 * Loads users from the registry into the store and changes what is kept about them: the block
 * list, the info for their card and the onboarding mark. requestUsers gathers ids in module state
 * and fetches them together, while fetchUserInfo loads one user at once and records its progress
 * in the userInfo slice. The refresh and metadata commands build on fetchUserInfo and look at that
 * slice first. Errors are logged here, but only fetchUserInfo passes them on to its caller.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getUserByGuid } from "#www/chats/selectors/user-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { isUserInfoLocalizationEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { userInfoActions } from "#www/state/slices/user-info.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppDispatch, AppThunk, RootState } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { changeBucket } from "./change-bucket.ts";

const requestDelay = 300;
const requestLimit = 100;

/**
 * Shared by all calls until the timer fires; an id may stand here several times, as duplicates go
 * only when the request is made.
 */
let pendingGuids: string[] = [];
let isRequestPlanned = false;

async function fetchPendingUsers(dispatch: AppDispatch): Promise<void> {
  const guids = [...new Set(pendingGuids)].slice(-requestLimit);
  // Both are reset before the first await, so ids asked for while the request runs start a batch
  // of their own.
  pendingGuids = [];
  isRequestPlanned = false;
  try {
    const users = await registryApi.getUsers(guids);
    dispatch(usersActions.updateUsers({ users }));
  } catch (error) {
    logAppError(error, { sourceMethod: "fetchUsers" });
  }
}

/** Loads users into the store; those asked for within a moment come with one request. */
export const requestUsers =
  (guids: readonly string[]): AppThunk =>
  dispatch => {
    pendingGuids.push(...guids);
    // The first call sets the timer and later ones only add ids: calls at 0 and 200 ms share the
    // request at 300 ms. An empty list sets no timer.
    if (!isRequestPlanned && pendingGuids.length > 0) {
      isRequestPlanned = true;
      setTimeout(fetchPendingUsers, requestDelay, dispatch);
    }
  };

export const blockRequestKey = "blockChat";

export const updateBlockedUsers =
  (guids: readonly string[], block: boolean): AppThunk<Promise<void>> =>
  async dispatch => {
    dispatch(uiActions.create(blockRequestKey));
    const isKept = await dispatch(
      changeBucket("restrictions", data => {
        const blacklist = data?.blacklist ?? [];
        // Taking the ids out first keeps a user from being listed twice: with a, b stored and b, c
        // given, blocking leaves a, b, c and unblocking leaves a.
        const others = blacklist.filter(guid => !guids.includes(guid));
        return { blacklist: block ? [...others, ...guids] : others };
      }),
    );
    // changeBucket answers whether the change was kept, and the request state follows that answer.
    dispatch(isKept ? uiActions.success(blockRequestKey) : uiActions.error(blockRequestKey));
  };

const addLocalizedUser = (state: RootState, user: UserRecord) =>
  usersActions.addUser(user, i18n.locale(), isUserInfoLocalizationEnabled(state));

export const storeUser =
  (user: UserRecord): AppThunk =>
  (dispatch, getState) => {
    dispatch(addLocalizedUser(getState(), user));
  };

/** Everything that the registry tells of one user, for their card. */
export const fetchUserInfo =
  (guid: string): AppThunk<Promise<UserRecord>> =>
  async (dispatch, getState) => {
    dispatch(userInfoActions.progress(guid));
    try {
      const [user] = await retry(() => registryApi.getUsers([guid]));
      // An empty answer counts as a failure, so the entry does not stay in progress.
      if (!user) {
        throw new Error(`User [guid: ${guid}] info was not found`);
      }
      // The card's info and the user record change in one dispatch.
      dispatch(combineActions(userInfoActions.fetched(user), addLocalizedUser(getState(), user)));
      return user;
    } catch (error) {
      dispatch(userInfoActions.error(guid));
      logAppError(error, { sourceMethod: "fetchUserInfo" });
      // The error is logged and recorded by now; it is thrown again because callers wait for a
      // user.
      throw error;
    }
  };

/** What a bot offers changes with its record. */
export const refreshRobotUserInfo =
  (guid: string): AppThunk =>
  (dispatch, getState) => {
    const stored = getUserByGuid(getState(), guid);
    const info = getState().userInfo.get(guid);
    // Missing or failed info counts as version 0, so any stored version above 0 leads to a fetch.
    // With version 3 loaded, a stored 3 does nothing and a stored 4 fetches.
    const knownVersion = info?.status === "ok" ? (info.user.version ?? 0) : 0;
    if (stored?.is_robot && info?.status !== "progress" && (stored.version ?? 0) > knownVersion) {
      // fetchUserInfo has logged the failure already; the empty handler only prevents an unhandled
      // rejection.
      dispatch(fetchUserInfo(guid)).catch(() => {});
    }
  };

export const fetchUserMetadata =
  (guid: string): AppThunk<Promise<UserRecord["metadata"]>> =>
  async (dispatch, getState) => {
    const info = getState().userInfo.get(guid);
    // Info that is loaded already is used without a request; otherwise the promise rejects if the
    // fetch fails.
    const user = info?.status === "ok" ? info.user : await dispatch(fetchUserInfo(guid));
    return user.metadata;
  };

export const completeUserOnboarding =
  (guid: string, params?: object): AppThunk<Promise<void>> =>
  async dispatch => {
    // The store is marked first, without waiting for the registry. A failed request is only
    // logged, so the mark stays and the promise still fulfils.
    dispatch(usersActions.onBoardUser(guid));
    try {
      await retry(() => registryApi.onboardCurrentUser(params));
    } catch (error) {
      logAppError(error, { sourceMethod: "completeUserOnboarding" });
    }
  };
