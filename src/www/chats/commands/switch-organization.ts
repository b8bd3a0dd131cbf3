/*
 * Switches the client to another organisation and tells the user about it. switchOrganization
 * handles the user's own choice: it leaves a chat that does not belong to the new organisation,
 * counts the event, applies the switch and saves the setting. applyOrganization is the part that
 * can also run alone: it closes the aside panels, sets the id and decides whether a toast appears.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getCurrentChatId, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { getCurrentOrgId, getUserOrganizations } from "#www/chats/selectors/chat-organizations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { isChatInOrganization } from "#www/state/metastore/chat-organizations.ts";
import { asideActions } from "#www/state/slices/aside.ts";
import { currentOrgIdActions } from "#www/state/slices/current-org-id.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { type ToastOptions, toastService } from "#www/uikit/services/toasts/toast-service.ts";

function getSwitchToast(state: RootState, orgId: number): ToastOptions | undefined {
  if (orgId === defaultOrgId) {
    return { text: i18n("common.switch_to_external") };
  }
  const organization = getUserOrganizations(state).find(({ organization_id }) => organization_id === orgId);
  const name = organization?.organization_name;
  // Without a known name there is nothing to tell, so an organisation missing from the user's list
  // is switched to silently, even when a toast is forced.
  if (!name) {
    return undefined;
  }
  return organization.is_guest
    ? { text: i18n("common.switch_org_id_as_guest", { orgName: name }), testTag: "switch-org-to-guest-toast" }
    : { text: i18n("common.switch_org_id", { name }) };
}

/** Shows the chats of an organisation; tells so to those who have several, or where the switch comes unasked. */
export const applyOrganization =
  ({ orgId, forceShowToast = false }: { orgId: number; forceShowToast?: boolean }): AppThunk =>
  (dispatch, getState) => {
    dispatch(asideActions.closeAll());
    dispatch(currentOrgIdActions.set(orgId));
    const toast = getSwitchToast(getState(), orgId);
    // With one organisation the toast appears only when forced; with two or more it appears by
    // itself.
    if (toast && (forceShowToast || getUserOrganizations(getState()).length > 1)) {
      toastService.show(toast);
    }
  };

/** The user chose another organisation. */
export const switchOrganization =
  (orgId: number): AppThunk =>
  (dispatch, getState) => {
    // This snapshot precedes the switch, so the counter below gets the old id as its origin.
    const state = getState();
    const chat = getChat(state, getCurrentChatId());
    // An open chat that also belongs to the new organisation stays open.
    if (chat && !isChatInOrganization(state, chat, orgId)) {
      navigateToRoot();
    }
    tallyxCounter.event("org_switch", { reason: "user_action", from: getCurrentOrgId(state), to: orgId });
    dispatch(applyOrganization({ orgId }));
    void dispatch(updateLocalSettings({ orgId }));
  };
