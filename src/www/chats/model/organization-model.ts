import type { RegistrationStatus } from "#shared/protocol/wire-enums.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import type { ChatRecord } from "./chat-record.ts";
import { registrationStatusRank } from "./user-model.ts";
import type { UserRecord } from "./user-record.ts";

export interface OrganizationMembershipQuery {
  chat: Pick<ChatRecord, "organization_ids">;
  orgId: number;
  publicOrgIds: ReadonlySet<number>;
}

/** Outside the workspaces, all public organisations share their chats. */
export function isInOrganization({ chat, orgId, publicOrgIds }: OrganizationMembershipQuery): boolean {
  const isPublic = (id: number) => id === 0 || id === defaultOrgId || publicOrgIds.has(id);
  const ids = chat.organization_ids ?? [];
  return ids.includes(orgId) || (isPublic(orgId) && (ids.length === 0 || ids.some(isPublic)));
}

/** Everybody owns the default organisation but those whose account lives in workspaces only. */
export function hasOwnOrganization(user: UserRecord | undefined): boolean {
  const organizations = user?.organizations;
  return !organizations || Object.keys(organizations).length === 0 || !!organizations[defaultOrgId];
}

const activeOrganizations = (user: UserRecord | undefined): number[] =>
  Object.values(user?.employees_info ?? {})
    .filter(info => !info.deleted && !info.is_guest)
    .map(info => info.organization_id);

/** Both work in one organisation; being its guest does not count. */
export function isColleague(user: UserRecord | undefined, currentUser: UserRecord | undefined): boolean {
  const own = Object.values(currentUser?.organizations ?? {})
    .filter(organization => !organization.is_guest && organization.organization_id !== defaultOrgId)
    .map(organization => organization.organization_id);
  return activeOrganizations(user).some(id => own.includes(id));
}

/** In an organisation that has no status of its own, the account's status counts. */
export function getOrgRegistrationStatus(user: UserRecord, orgId: number): RegistrationStatus | undefined {
  return user.organizations?.[orgId]?.registration_status ?? user.registration_status;
}

export function getLowestRegistrationStatus(
  statuses: readonly (RegistrationStatus | undefined)[],
): RegistrationStatus | undefined {
  return statuses
    .filter(status => status !== undefined)
    .sort((a, b) => registrationStatusRank[a] - registrationStatusRank[b])[0];
}
