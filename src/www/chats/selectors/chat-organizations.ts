/*
 * Tells which organisation the user acts in, which ones count as public and what status the user
 * holds in a chat. Everything starts from the current user's record and the current organisation
 * id, and each function has an answer for a state without a user.
 */
import type { RegistrationStatus } from "#shared/protocol/wire-enums.ts";
import { getLowestRegistrationStatus, getOrgRegistrationStatus } from "#www/chats/model/organization-model.ts";
import type { UserOrganization } from "#www/chats/model/user-record.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { getChatOrganizationIds, getOrganizationScope } from "#www/state/metastore/chat-organizations.ts";
import type { RootState } from "#www/state/types.ts";
import { getCurrentUser } from "./user-selectors.ts";

/** 0 stands for the organisation of users without a workspace. */
export const getCurrentOrgId = (state: RootState): number => state.currentOrgId || defaultOrgId;

export const getUserOrganizations = (state: RootState): UserOrganization[] =>
  Object.values(getCurrentUser(state)?.organizations ?? {});

/**
 * One shared set, so that calls without a user return the same object.
 */
const noOrganizations: ReadonlySet<number> = new Set();

export function getPublicOrgIds(state: RootState): ReadonlySet<number> {
  const user = getCurrentUser(state);
  return user ? getOrganizationScope(user).publicOrgIds : noOrganizations;
}

/**
 * The default organisation is public even before the user's record is there.
 */
export const isPublicOrganization = (state: RootState, orgId: number): boolean =>
  orgId === defaultOrgId || getPublicOrgIds(state).has(orgId);

/** Under the lowest of their statuses the user acts in a chat of several organisations. */
export function getChatRegistrationStatus(state: RootState, chatId: string): RegistrationStatus | undefined {
  const user = getCurrentUser(state);
  // Without a user this stays undefined, and so does the result; no status is assumed.
  const statuses = user && getChatOrganizationIds(state, chatId).map(orgId => getOrgRegistrationStatus(user, orgId));
  return statuses && getLowestRegistrationStatus(statuses);
}
