/*
 * Fetches the full record of the user into the store, unless local storage shows that the same
 * guid was refreshed within the last seven days. One stamp is kept for the whole browser profile,
 * so a refresh for another guid replaces it.
 */
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isBrowserTestRun, isTeamBuild } from "#www/foundations/page/environment.ts";
import { SafeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import { usersActions } from "#www/state/slices/users.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

const storage = new SafeLocalStorage();
const storageKey = "requestUserLastTime";
/**
 * Seven days in milliseconds, 604,800,000; a stamp of exactly that age still counts as fresh.
 */
const refreshInterval = 7 * 24 * 60 * 60 * 1000;

interface LastRequest {
  guid: string;
  timestamp: number;
}

const isFresh = (last: LastRequest | null, guid: string): boolean =>
  last?.guid === guid && Date.now() - last.timestamp <= refreshInterval;

/** The connection confirms a user by a short record; the full one is asked for once a week. */
export function refreshUserWeekly(guid: string): AppThunk<Promise<void>> {
  return async dispatch => {
    if (!isBrowserTestRun() && isFresh(storage.getJsonItem<LastRequest>(storageKey), guid)) return;
    try {
      const { user } = await registryApi.requestUser();
      dispatch(usersActions.updateUsers({ user }));
      // Written after the record has arrived, so a failed request leaves the old stamp and the
      // next call tries again.
      storage.setItem(storageKey, JSON.stringify({ guid, timestamp: Date.now() }));
      if (isTeamBuild && user.registration_status === "Lu") {
        logAppError(new Error("Lu user at team environment!"), { additional: { guid } });
      }
    } catch (error) {
      // The error ends here, which lets callers start the thunk without waiting for it or catching
      // anything.
      logAppError(error, { source: "backend", method: "weeklyUserUpdate" });
    }
  };
}
