import { i18n } from "#shared/i18n/i18n.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { setUserStatusActionHandler } from "#www/state/optimistic/set-user-status-action-handler.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** Without an end it lasts until the user changes it. Who does not want to be disturbed gets no notifications either. */
export const setUserStatus =
  (availability: Availability, end?: number): AppThunk =>
  (_, getState) => {
    const now = Date.now();
    const status = {
      guid: getState().authId,
      availability,
      notificationMode: availability === "do_not_disturb" ? ("disabled" as const) : ("default" as const),
      timestamp: now * 1000,
      duration: end === undefined ? 0 : end - now,
    };
    void setUserStatusActionHandler.setStatus(status, error => {
      if (error !== undefined) toastService.showError(error, i18n("error.request"));
    });
  };
