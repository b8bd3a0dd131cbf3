import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { isAnonymousUser } from "#www/chats/model/user-model.ts";
import type { RootState } from "#www/state/types.ts";
import { getCurrentOrgId } from "./chat-organizations.ts";
import { getChat } from "./chat-selectors.ts";
import { getCurrentUser } from "./user-selectors.ts";

/** Guests of an organisation talk to those who invited them. */
export function canCreateChats(state: RootState): boolean {
  const user = getCurrentUser(state);
  return !!user && !isAnonymousUser(user) && !user.organizations?.[getCurrentOrgId(state)]?.is_guest;
}

/** Also who cannot start chats may write to people they know. */
export const canReachUser = (state: RootState, guid: string): boolean =>
  guid === state.authId ||
  state.contacts.byId.has(guid) ||
  getChat(state, makePrivateChatId(state.authId, guid)) !== undefined;
