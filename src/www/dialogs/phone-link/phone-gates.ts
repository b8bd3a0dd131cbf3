import { ensurePhoneConfirm, type PhoneGate } from "#www/chats/commands/registration-gates.ts";
import { isCurrentUserNotLimited } from "#www/chats/selectors/user-selectors.ts";
import { isPhoneDiscoveryEnabled } from "#www/foundations/flags/static-flags.ts";
import type { AppThunk } from "#www/state/types.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { PhoneLinkModal } from "./phone-link-modal.tsx";

interface PhoneRequirement {
  /** Leads to linking a phone, or only says that it is missing. */
  readonly failureMode: "completeRegistration" | "toast";
  readonly toastText?: string;
  readonly onFailure?: (() => void) | undefined;
}

/** Runs the action, unless the account has yet to complete its registration with a phone. */
export const requirePhoneForAction =
  <Result>(
    action: () => Result,
    { failureMode, toastText = "", onFailure }: PhoneRequirement,
  ): AppThunk<Result | undefined> =>
  (_, getState) => {
    if (!isPhoneDiscoveryEnabled() || isCurrentUserNotLimited(getState())) return action();
    if (failureMode === "completeRegistration") {
      modalsManager.open({ component: PhoneLinkModal, options: { fullscreen: false } });
    } else {
      toastService.show({ text: toastText, icon: "info", position: "top", anchor: "meeting" });
    }
    onFailure?.();
    return undefined;
  };

/** `ensurePhoneConfirm` whose missing phone is linked in a dialog, where the account service offers that. */
export const ensurePhoneConfirmWithPhoneLink =
  (action: () => void, { onFailure, ...gate }: PhoneGate & { onFailure?: () => void }): AppThunk<Promise<void>> =>
  dispatch => {
    const onPhoneRequired = () =>
      dispatch(requirePhoneForAction(action, { failureMode: "completeRegistration", onFailure }));
    const fail = () => {
      onFailure?.();
      return undefined;
    };
    return dispatch(ensurePhoneConfirm(action, isPhoneDiscoveryEnabled() ? { ...gate, onPhoneRequired } : gate, fail));
  };
