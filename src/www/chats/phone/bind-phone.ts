/*
 * Thunks that get a phone confirmed by code and carry it over into the user's record. `bindPhone`
 * keeps the number and the track id in the phone-confirm slice; `confirmPhone` sends a track id
 * back with the code and then runs `bindPhoneNumber` in its plain mode. With discovery enabled,
 * `bindPhoneNumber` polls the registry instead until the number differs from the old one. Progress
 * goes to the ui slice under two form names, one for the code steps and one for the polling.
 */
import { pause } from "#shared/async/pause.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { storeUser } from "#www/chats/commands/user-commands.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { phoneConfirmActions } from "#www/state/slices/phone-confirm.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { UserRequest } from "#www/transport/registry/push-user-api.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { getErrorBody } from "#www/transport/registry/registry-error.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

const confirmForm = "phoneConfirm";
const bindForm = "bindPhoneNumber";

/** The account service tells in its own words what is wrong with a number or a code. */
const reportFailure =
  (error: unknown, sourceMethod: string, additional?: Record<string, unknown>): AppThunk =>
  dispatch => {
    // A text from the service goes to the confirmation form's state, and a toast stands in when
    // there is none. Either way the form is marked as failed and the error is logged.
    const text = getErrorBody(error)?.text;
    if (text) {
      dispatch(phoneConfirmActions.errorConfirmPhone(text));
    } else {
      toastService.showError(error, i18n("error.request"));
    }
    dispatch(uiActions.error(confirmForm));
    logAppError(error, { sourceMethod, ...(additional && { additional }) });
  };

/**
 * The promise resolves on failure too, so the callback is the sign of success. It runs inside the
 * `try`: an exception it throws is reported like a failed request.
 */
export const requestUserUpdate =
  (params: UserRequest, callback?: (user: UserRecord) => void): AppThunk<Promise<void>> =>
  async dispatch => {
    try {
      const { user } = await registryApi.requestUser(params);
      dispatch(storeUser(user));
      callback?.(user);
    } catch (error) {
      dispatch(reportFailure(error, "actions/PhoneConfirm/requestUserUpdate"));
    }
  };

const attempts = 4;
const breath = 1000;

/**
 * The changed user, the last error, or undefined when the registry answered but still gave the old
 * number.
 */
type Outcome = { user: UserRecord } | { error: unknown } | undefined;

/** The new number reaches the registry a moment after the account service has taken it. */
async function waitForNewPhone(phoneBeforeEdit: string | undefined): Promise<Outcome> {
  let outcome: Outcome;
  let hasAnswer = false;
  for (let attempt = 1; attempt <= attempts; attempt++) {
    try {
      const { user } = await registryApi.requestUser({ bindPhoneNumber: true, enableDiscovery: true });
      // Both tests are needed: the record must carry a phone id, and its number must differ from
      // the one before the edit.
      if (user.phone_id && user.phone !== phoneBeforeEdit) {
        return { user };
      }
      // One answer outweighs failures before or after it: error, old number, error, error ends as
      // undefined, not as an error.
      hasAnswer = true;
    } catch (error) {
      outcome = { error };
    }
    // No pause follows the last attempt, so four requests are spread over three pauses.
    if (attempt < attempts) {
      await pause(breath);
    }
  }
  return hasAnswer ? undefined : outcome;
}

export interface PhoneBinding {
  enableDiscovery?: boolean;
  phoneBeforeEdit?: string | undefined;
}

/** Takes the confirmed phone over into the user's record; tells whether that changed. */
export const bindPhoneNumber =
  ({ enableDiscovery = false, phoneBeforeEdit }: PhoneBinding = {}): AppThunk<Promise<boolean>> =>
  async dispatch => {
    if (!enableDiscovery) {
      // A rejection is not caught in this mode; `confirmPhone` relies on that to report it and to
      // skip `onDone`.
      const { user } = await registryApi.requestUser({ bindPhoneNumber: true });
      dispatch(storeUser(user));
      return true;
    }
    dispatch(uiActions.create(bindForm));
    const outcome = await waitForNewPhone(phoneBeforeEdit);
    if (outcome && "error" in outcome) {
      toastService.showError(outcome.error, i18n("error.settings_not_saved"));
      dispatch(uiActions.error(bindForm));
      logAppError(outcome.error, { sourceMethod: "actions/PhoneConfirm/bindPhoneNumber" });
      return false;
    }
    // An unchanged number also counts as success for the form; only the returned false tells the
    // caller of it.
    dispatch(uiActions.success(bindForm));
    if (outcome) {
      dispatch(storeUser(outcome.user));
    }
    return !!outcome;
  };

/** Asks for a code by SMS. */
export const bindPhone =
  (number: string, chatId?: string): AppThunk<Promise<void>> =>
  async dispatch => {
    dispatch(uiActions.create(confirmForm));
    try {
      const { track_id: trackId } = await registryApi.bindPhone(number);
      dispatch(phoneConfirmActions.bindPhone({ number, trackId }));
      dispatch(uiActions.success(confirmForm));
    } catch (error) {
      dispatch(reportFailure(error, "actions/PhoneConfirm/bindPhone", { chatId }));
    }
  };

export const confirmPhone =
  (trackId: string, code: string, onDone: () => void): AppThunk<Promise<void>> =>
  async dispatch => {
    dispatch(uiActions.create(confirmForm));
    try {
      await registryApi.confirmPhone({ trackId, code });
      await dispatch(bindPhoneNumber());
    } catch (error) {
      dispatch(reportFailure(error, "actions/PhoneConfirm/confirmPhone"));
      return;
    }
    dispatch(uiActions.success(confirmForm));
    onDone();
  };
