import { getChatNamespace } from "#www/chats/model/chat-id.ts";
import { canSendReactions } from "#www/chats/model/chat-relations.ts";
import { getChatOrganizationIds } from "#www/state/metastore/chat-organizations.ts";
import type { RootState } from "#www/state/types.ts";
import { isPublicOrganization } from "./chat-organizations.ts";
import { getChat } from "./chat-selectors.ts";

type ChatIdTest = (state: RootState, chatId: string) => boolean;

/** Chats of these namespaces take in accounts without a phone. */
export const isExemptChatId: ChatIdTest = (state, chatId) => {
  const namespace = getChatNamespace(chatId);
  return namespace !== null && state.config.namespaces_without_phone_requirement.includes(namespace);
};

/** In a workspace the organisation vouches for its people. */
export const admitsLimitedAccounts: ChatIdTest = (state, chatId) =>
  getChatOrganizationIds(state, chatId).some(orgId => !isPublicOrganization(state, orgId));

/** The backend gives the right also to visitors where everybody may react. */
export const admitsReactionsOfAll: ChatIdTest = (state, chatId) => canSendReactions(getChat(state, chatId));
