import { isChatMember } from "#www/chats/model/chat-model.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { isInOrganization } from "#www/chats/model/organization-model.ts";
import { getCurrentOrgId, getPublicOrgIds } from "#www/chats/selectors/chat-organizations.ts";
import type { RootState } from "#www/state/types.ts";

/** Whether the list may show a chat at all: the user's own, of this organisation, not of another program. */
export function createListedTest(state: RootState): (chat: ChatRecord) => boolean {
  const orgId = getCurrentOrgId(state);
  const publicOrgIds = getPublicOrgIds(state);
  const hiddenNamespaces = new Set(state.config.hidden_namespaces);
  const isOpenToUnplaced = isInOrganization({ chat: {}, orgId, publicOrgIds });
  return chat =>
    isChatMember(chat) &&
    (chat.namespace === undefined || !hiddenNamespaces.has(chat.namespace)) &&
    (chat.organization_ids ? isInOrganization({ chat, orgId, publicOrgIds }) : isOpenToUnplaced);
}
