/*
 * Listens to the errors of the transport and turns each into a dialog, an error in the store, a
 * new check of the sign-in or a log entry. The conditions are tested one after another without
 * excluding each other, so a single error can lead to several of these.
 */
import { CommitStatus } from "#shared/protocol/status.ts";
import { checkAuth } from "#www/chats/commands/check-auth.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { openBanDialog } from "#www/shell/openers/open-ban-dialog.tsx";
import { errorActions } from "#www/state/slices/error.ts";
import type { AppStore } from "#www/state/types.ts";
import {
  AuthExpiredError,
  AuthenticationFailedError,
  InternalAccountLoginError,
  TeamAuthRefusedError,
} from "#www/transport/errors/authentication-errors.ts";
import { BackendError } from "#www/transport/errors/backend-error.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import { transport } from "#www/transport/proxy/transport.ts";

/** Failures of the connection that the user has to know of, each where it belongs. */
export function wireConnectionErrors({ dispatch }: AppStore): void {
  transport.onError.addListener(error => {
    if (error instanceof CommitStatusError && error.status === CommitStatus.BANNED) dispatch(openBanDialog());
    // A failed authentication that is not critical does not reach the error state.
    const isFinal = error instanceof AuthenticationFailedError && error.isCritical;
    if (isFinal || error instanceof InternalAccountLoginError || error instanceof TeamAuthRefusedError) {
      dispatch(errorActions.set(error, ""));
    }
    if (error instanceof AuthExpiredError) void dispatch(checkAuth());
    // A critical authentication failure already went to the error state above and is not logged
    // here.
    if (error instanceof BackendError && !isFinal) logAppError(error);
  });
}
