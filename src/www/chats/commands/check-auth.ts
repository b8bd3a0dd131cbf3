import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { isHttpError } from "#www/transport/registry/registry-error.ts";
import { reloadOnUserChanged } from "./reload-on-user-changed.ts";

const unauthorized = 401;

/** Makes sure that the page still shows the user who is signed in. Without an answer nothing is known, so nothing happens. */
export const checkAuth = (): AppThunk<Promise<void>> => async (_, getState) => {
  if (getStaticFlag("waitToken", false)) {
    return;
  }
  try {
    const { guid } = await registryApi.getCurrentUser();
    if (guid !== getState().authId) {
      reloadOnUserChanged("checkAuth");
    }
  } catch (error) {
    logAppError(error, { method: "checkAuth", level: "warn" });
    if (isHttpError(error) && error.response?.status === unauthorized) {
      reloadOnUserChanged("checkAuth");
    }
  }
};
