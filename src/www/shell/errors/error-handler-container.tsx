/*
 * Decides whether the window shows its children or a full-page error. The store is the single
 * source for that: handleError puts errors caught by ErrorBoundary there, and the type of the
 * stored error selects the page. An effect logs the shown error and, for a failed authentication,
 * also registers it with authReloadLoop and sends a signal. The page buttons work through IPC
 * events, a reload or the store.
 */
import { type ErrorInfo, type ReactNode, useCallback, useEffect } from "react";
import { CommonChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { appSignals } from "#www/foundations/events/app-signals.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { logAndNavigate } from "#www/foundations/navigation/log-and-navigate.ts";
import { isTamrixNetOrTeam } from "#www/foundations/page/environment.ts";
import { authReloadLoop } from "#www/shell/bootstrap/auth-reload-loop-instance.ts";
import { openFeedbackForm } from "#www/shell/openers/open-feedback-form.ts";
import { errorActions } from "#www/state/slices/error.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import {
  AuthenticationFailedError,
  InternalAccountLoginError,
  TeamAuthRefusedError,
} from "#www/transport/errors/authentication-errors.ts";
import { isHttpError } from "#www/transport/registry/registry-error.ts";
import { ErrorBoundary } from "./error-boundary.tsx";
import { GenericErrorPage } from "./generic-error-page.tsx";
import { SessionExpiredPage, SignInAgainPage, TeamMigrationPage } from "./sign-in-error-pages.tsx";

const selectError = (state: RootState) => state.error;

const switchEdition = (type: string) => appEmitter.emit("ipc", { type, data: undefined });
const requestLogin = (source: string) => appEmitter.emit("ipc", { type: CommonChannel.LOGIN, data: { source } });
const reload = () =>
  logAndNavigate({ sourceMethod: "ErrorHandlerContainer:reload", navigate: () => window.location.reload() });

/** Shows the page of a failure that leaves nothing else to show, and the window otherwise. */
export function ErrorHandlerContainer({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const { error, label } = useShallowSelector(selectError);

  // Runs for a new error or label, not after every render. A caught rendering error is logged
  // twice: as critical in handleError, and here as info once its page is shown.
  useEffect(() => {
    if (!error) return;
    logAppError(error, { level: "info", sourceMethod: "errorScreen.shown", additional: { label } });
    if (error instanceof AuthenticationFailedError) {
      authReloadLoop.register(error);
      appSignals.errorScreenReloadSignal.dispatch(undefined);
    }
  }, [error, label]);

  const handleError = useCallback(
    (caught: Error, info: ErrorInfo) => {
      // Storing the error replaces the boundary with a page, so after the error is cleared a new
      // boundary mounts without the old failure. The empty label adds no paragraph to the generic
      // page.
      dispatch(errorActions.set(caught, ""));
      logAppError(caught, { level: "critical", additional: { componentStack: info.componentStack } });
    },
    [dispatch],
  );

  if (!error) return <ErrorBoundary onError={handleError}>{children}</ErrorBoundary>;
  // The first match from here down wins. An HTTP error without a response, or with a status such
  // as 500, falls through to the later checks.
  if (isHttpError(error) && error.response?.status === 401) return <SignInAgainPage onOpenAccounts={openExternalUrl} />;
  if (error instanceof InternalAccountLoginError) {
    return <TeamMigrationPage onClick={() => switchEdition(CommonChannel.SWITCH_TO_INTERNAL)} />;
  }
  if (error instanceof TeamAuthRefusedError) {
    return <TeamMigrationPage onClick={() => switchEdition(CommonChannel.SWITCH_TO_EXTERNAL)} />;
  }
  if (error instanceof AuthenticationFailedError) {
    return <SessionExpiredPage onRestart={() => requestLogin("web_messenger__renew_cookie")} />;
  }
  // Undefined makes GenericErrorPage leave out the feedback button.
  const sendFeedback = isTamrixNetOrTeam() ? () => dispatch(openFeedbackForm()) : undefined;
  return <GenericErrorPage error={error} label={label} onReload={reload} onFeedbackClick={sendFeedback} />;
}
