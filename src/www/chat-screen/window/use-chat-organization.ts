import { useEffect } from "react";
import { applyOrganization } from "#www/chats/commands/switch-organization.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { isClosedContourUser } from "#www/chats/selectors/chat-kinds.ts";
import { getCurrentOrgId, isPublicOrganization } from "#www/chats/selectors/chat-organizations.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { getChatOrganizationIds } from "#www/state/metastore/chat-organizations.ts";
import { useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";

/** The organisation to go to with the chat; nothing when the chat belongs where the user is. */
export function getOrganizationToFollow(state: RootState, chatId: string): number | undefined {
  const current = getCurrentOrgId(state);
  const organizations = getChatOrganizationIds(state, chatId);
  const [first] = organizations;
  const isAtHome = first === undefined || organizations.includes(current);
  if (isAtHome || isThreadId(chatId) || isClosedContourUser(state)) return undefined;
  const isPublic = organizations.some(orgId => isPublicOrganization(state, orgId));
  if (isPublic && isPublicOrganization(state, current)) return undefined;
  return isPublic ? defaultOrgId : first;
}

/** A chat that was opened by a link may lie in another organisation than the one whose chats are listed. */
export function useChatOrganization(chatId: string): void {
  const store = useAppStore();
  const orgId = useAppSelector(state => getOrganizationToFollow(state, chatId));
  useEffect(() => {
    if (orgId === undefined) return;
    const from = getCurrentOrgId(store.getState());
    tallyxCounter.event("org_switch", { reason: "automatic", from, to: orgId });
    store.dispatch(applyOrganization({ orgId, forceShowToast: true }));
  }, [store, orgId]);
}
