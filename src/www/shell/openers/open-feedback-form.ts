/*
 * Builds the support form's address from the configured base, the current user and the error held
 * in the store, then opens it outside the app.
 */
import { buildSupportFormUrl } from "#shared/url/support-form-url.ts";
import { getCurrentUser } from "#www/chats/selectors/user-selectors.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getFeedbackDiagnostics } from "#www/foundations/feedback/feedback-diagnostics.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import type { AppThunk } from "#www/state/types.ts";

/** The support's form, filled in with what helps to find the fault. */
export const openFeedbackForm = (): AppThunk => (_, getState) => {
  const baseUrl = appConfig.get("feedbackUrl");
  // Without a configured address there is no form to open, so the thunk ends before it gathers
  // diagnostics.
  if (!baseUrl) return;
  const state = getState();
  const diagnostics = getFeedbackDiagnostics({ user: getCurrentUser(state), error: state.error });
  openExternalUrl(buildSupportFormUrl(diagnostics, { baseUrl, isTeam: isTeamBuild }));
};
