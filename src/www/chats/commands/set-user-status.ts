import { i18n } from "#shared/i18n/i18n.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { setUserStatusActionHandler } from "#www/state/optimistic/set-user-status-action-handler.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** Lasts until the user changes it. Who does not want to be disturbed gets no notifications either. */
export const setUserStatus =
  (availability: Availability): AppThunk =>
  (_, getState) => {
    const status = {
      guid: getState().authId,
      availability,
      notificationMode: availability === "do_not_disturb" ? ("disabled" as const) : ("default" as const),
      timestamp: Date.now() * 1000,
      duration: 0,
    };
    void setUserStatusActionHandler.setStatus(status, error => {
      if (error !== undefined) toastService.showError(error, i18n("error.request"));
    });
  };
