import { ignoreCanceled } from "#shared/async/cancellation.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

const laterDelay = 1000;
const retryDelay = 3000;

/** Brings the settings that the user changed on other devices: pinned and muted chats, folders. */
export const loadBuckets = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const request = async () => {
    const { buckets } = await registryApi.getBuckets(getState().buckets.maxVersion);
    if (buckets.length > 0) dispatch(bucketsActions.update(buckets));
  };
  await retry(request, { timeout: retryDelay, cancelInOffline: true }).catch(
    ignoreCanceled(error => logAppError(error, { level: "error", source: "backend", sourceMethod: "syncBuckets" })),
  );
};

/** After a reconnection the chats come first: their settings are known from before. */
export const refreshBuckets = (): AppThunk => dispatch => {
  taskScheduler.delayed(() => dispatch(loadBuckets()), { timeout: laterDelay }, taskScheduler.hooks.cancelInOffline);
};
