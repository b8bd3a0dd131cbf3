/*
 * Decides in which of the signed-in user's organisations a chat is shown, as a yes or no for one
 * organisation or as a list of ids. Both ways put the parent in place of a thread and take the
 * public organisations from a scope kept per user record. Without a signed-in user the answers are
 * false and an empty list.
 */
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { hasOwnOrganization, isInOrganization } from "#www/chats/model/organization-model.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import type { RootState } from "#www/state/types.ts";

/**
 * Shared constants, so that two answers can be equal by reference and callers may skip comparing
 * them.
 */
const noOrganizations: readonly number[] = [];
const ownOrganization: readonly number[] = [defaultOrgId];

interface OrganizationScope {
  ids: readonly number[];
  publicOrgIds: ReadonlySet<number>;
}

const scopes = new WeakMap<UserRecord, OrganizationScope>();

/** Asked for every chat that changes, so it is made once for each state of the user's record. */
export function getOrganizationScope(user: UserRecord): OrganizationScope {
  // The key is the record object itself, so a replaced record gets a new scope and the old one can
  // be collected.
  let scope = scopes.get(user);
  if (!scope) {
    const organizations = Object.values(user.organizations ?? {});
    scope = {
      ids: [...new Set([...Object.keys(user.organizations ?? {}).map(Number), defaultOrgId])],
      publicOrgIds: new Set(organizations.filter(each => each.public).map(each => each.organization_id)),
    };
    scopes.set(user, scope);
  }
  return scope;
}

/** A thread belongs where its parent chat does. */
export function isChatInOrganization(state: RootState, chat: ChatRecord, orgId: number): boolean {
  const user = state.users.get(state.authId);
  if (!user) return false;
  // A thread whose parent is not in the state is judged by its own record.
  const placed = (chat.threadData && state.chats.get(chat.threadData.chatId)) ?? chat;
  return isInOrganization({ chat: placed, orgId, publicOrgIds: getOrganizationScope(user).publicOrgIds });
}

/** The current user's organisations in which the chat is shown. */
export const getChatOrganizationIds = (state: RootState, chatId: string): readonly number[] =>
  getOrganizationIdsOf(state, state.chats.get(chatId));

export function getOrganizationIdsOf(state: RootState, chat: ChatRecord | undefined): readonly number[] {
  const user = state.users.get(state.authId);
  if (!user) return noOrganizations;
  const placed = (chat?.threadData && state.chats.get(chat.threadData.chatId)) ?? chat;
  // A chat that is absent also ends here and may yield the default organisation, so callers check
  // first that the chat exists.
  if (!placed?.organization_ids || !getStaticFlag("enableWorkplace")) {
    return hasOwnOrganization(user) ? ownOrganization : noOrganizations;
  }
  const { ids, publicOrgIds } = getOrganizationScope(user);
  return ids.filter(orgId => isInOrganization({ chat: placed, orgId, publicOrgIds }));
}
