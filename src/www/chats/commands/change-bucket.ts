import { i18n } from "#shared/i18n/i18n.ts";
import { setBucketActionHandler } from "#www/state/optimistic/set-bucket-action-handler.ts";
import { type BucketData, type BucketName, bucketsActions } from "#www/state/slices/buckets.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/**
 * Shows the change at once and writes it to the user's account. `change` runs again on what another device wrote
 * meanwhile, so it says what is to differ, not what the whole is. Answers whether the change was kept.
 */
export const changeBucket =
  <Name extends BucketName>(
    name: Name,
    change: (data: BucketData[Name] | undefined) => BucketData[Name],
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const getData = () => getState().buckets[name]?.data as BucketData[Name] | undefined;
    const fail = (error: unknown) => {
      toastService.showError(error, i18n("error.request"));
      return false;
    };
    try {
      if (!getData()) {
        dispatch(bucketsActions.update((await registryApi.getBucket(name)).buckets));
      }
    } catch (error) {
      return fail(error);
    }
    return new Promise(resolve => {
      const done = (error?: unknown) => resolve(error === undefined || fail(error));
      const rebase = (fresh: unknown) => change(fresh as BucketData[Name]);
      void setBucketActionHandler.setBucket(name, change(getData()), done, { rebase });
    });
  };
