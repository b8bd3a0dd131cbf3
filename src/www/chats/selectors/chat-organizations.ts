import { createSelector } from "reselect";
import type { RegistrationStatus } from "#shared/protocol/wire-enums.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import {
  getLowestRegistrationStatus,
  getOrgRegistrationStatus,
  hasOwnOrganization,
  isInOrganization,
} from "#www/chats/model/organization-model.ts";
import type { UserOrganization } from "#www/chats/model/user-record.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import type { RootState } from "#www/state/types.ts";
import { getChat, getParentChat } from "./chat-selectors.ts";
import { getCurrentUser } from "./user-selectors.ts";

/** 0 stands for the organisation of users without a workspace. */
export const getCurrentOrgId = (state: RootState): number => state.currentOrgId || defaultOrgId;

const noOrganizations: readonly UserOrganization[] = [];

export const getUserOrganizations = createSelector(
  [(state: RootState) => getCurrentUser(state)?.organizations],
  (organizations): readonly UserOrganization[] => (organizations ? Object.values(organizations) : noOrganizations),
);

export const getPublicOrgIds = createSelector(
  [getUserOrganizations],
  (organizations): ReadonlySet<number> =>
    new Set(organizations.filter(organization => organization.public).map(({ organization_id }) => organization_id)),
);

export const isPublicOrganization = (state: RootState, orgId: number): boolean =>
  orgId === defaultOrgId || getPublicOrgIds(state).has(orgId);

/** A thread belongs where its parent chat does. */
export function isChatInOrganization(state: RootState, chat: ChatRecord, orgId: number): boolean {
  return isInOrganization({ chat: getParentChat(state, chat) ?? chat, orgId, publicOrgIds: getPublicOrgIds(state) });
}

const onlyDefault: readonly number[] = [defaultOrgId];
const none: readonly number[] = [];

export function getChatOrganizationIds(state: RootState, chatId: string): readonly number[] {
  const user = getCurrentUser(state);
  if (!user) {
    return none;
  }
  const chat = getChat(state, chatId);
  const owner = getParentChat(state, chat) ?? chat;
  if (owner?.organization_ids && getStaticFlag("enableWorkplace", false)) {
    const candidates = new Set([...Object.keys(user.organizations ?? {}).map(Number), defaultOrgId]);
    return [...candidates].filter(orgId => isChatInOrganization(state, owner, orgId));
  }
  return hasOwnOrganization(user) ? onlyDefault : none;
}

/** Under the lowest of their statuses the user acts in a chat of several organisations. */
export function getChatRegistrationStatus(state: RootState, chatId: string): RegistrationStatus | undefined {
  const user = getCurrentUser(state);
  return (
    user &&
    getLowestRegistrationStatus(getChatOrganizationIds(state, chatId).map(id => getOrgRegistrationStatus(user, id)))
  );
}
