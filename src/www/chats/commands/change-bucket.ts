import { i18n } from "#shared/i18n/i18n.ts";
import { type BucketData, type BucketName, bucketsActions, type StoredBucket } from "#www/state/slices/buckets.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

async function loadBucket<Data>(name: string): Promise<StoredBucket<Data> | undefined> {
  const [bucket] = (await registryApi.getBucket(name)).buckets;
  return bucket && { data: bucket.bucket_value as Data, version: bucket.version };
}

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
    const show = (value: unknown, version: number) =>
      dispatch(bucketsActions.update([{ bucket_name: name, bucket_value: value, version }], true));
    const getStored = () => getState().buckets[name] as StoredBucket<BucketData[Name]> | undefined;
    let before = getStored();
    try {
      before ??= await loadBucket<BucketData[Name]>(name);
      const version = before?.version ?? 0;
      const data = change(before?.data);
      show(data, version);
      const rebase = (fresh: unknown) => change(fresh as BucketData[Name]);
      const { buckets } = await registryApi.setBucket(name, data, version, { rebase });
      dispatch(bucketsActions.update(buckets));
      return true;
    } catch (error) {
      if (before && getStored()?.version === before.version) {
        show(before.data, before.version);
      } else if (!before) {
        dispatch(bucketsActions.delete(name));
      }
      toastService.showError(error, i18n("error.request"));
      return false;
    }
  };
