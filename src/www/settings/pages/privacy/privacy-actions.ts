/*
 * Holds the thunks behind the privacy settings: one writes a single choice into the privacy bucket
 * unless the store already has that value, the other removes the contacts through the registry and
 * then in the store.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { changeBucket } from "#www/chats/commands/change-bucket.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { BucketData } from "#www/state/slices/buckets.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

export type PrivacyKey = keyof BucketData["privacy"];

/** Changes this one choice; what another device chose meanwhile for the others stays. */
export const setPrivacySetting =
  (key: PrivacyKey, value: number): AppThunk<Promise<boolean>> =>
  (dispatch, getState) =>
    getState().buckets.privacy?.data[key] === value
      ? Promise.resolve(true)
      : dispatch(changeBucket("privacy", data => ({ ...data, [key]: value })));

export const purgeContacts = (): AppThunk<Promise<void>> => async dispatch => {
  // The store is told only after the request resolves, so a failed request leaves the local
  // contacts in place and ends in an error toast. The returned promise resolves even then, as the
  // error goes no further than the catch.
  try {
    await registryApi.purgeContacts();
    dispatch(sharedActions.purgeContacts());
    toastService.show(i18n("settings.contacts.removed_success"));
  } catch (error) {
    toastService.showError(error, i18n("error.request"));
  }
};
