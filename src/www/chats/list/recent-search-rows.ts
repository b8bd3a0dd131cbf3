import { createSelector } from "reselect";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { isInOrganization } from "#www/chats/model/organization-model.ts";
import { getUserListItemKind } from "#www/chats/model/user-list-item.ts";
import { getUserEmail } from "#www/chats/model/user-model.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getCurrentOrgId, getPublicOrgIds } from "#www/chats/selectors/chat-organizations.ts";
import type { ChatsState } from "#www/state/slices/chats.ts";
import type { RecentSearchHit } from "#www/state/slices/recent-search.ts";
import type { RootState } from "#www/state/types.ts";
import { type ChatListItem, ChatListRowType, getRecentSearchHeaderRow } from "./chat-list-item.ts";

export interface IndexedEntity<Entity> {
  item: Entity;
  /** Place in the list that was given. */
  index: number;
}

/** Keeps what can be opened in the organisation; a user counts through the private chat with them. */
export function filterEntitiesForOrg<Entity extends RecentSearchHit | { entity: "message" }>(
  entities: readonly Entity[],
  chats: ChatsState,
  authId: string,
  publicOrgIds: ReadonlySet<number>,
  orgId: number,
): IndexedEntity<Entity>[] {
  return entities.flatMap((item, index) => {
    if (item.entity === "message") {
      return [];
    }
    const hit: RecentSearchHit = item;
    const chat = hit.entity === "chat" ? hit.data : chats.get(makePrivateChatId(hit.data.guid, authId));
    return chat && isInOrganization({ chat, orgId, publicOrgIds }) ? { item, index } : [];
  });
}

export const getRecentSearchEntities = createSelector(
  [
    (state: RootState) => state.recentSearch,
    (state: RootState) => state.chats,
    (state: RootState) => state.authId,
    getPublicOrgIds,
    getCurrentOrgId,
  ],
  (entities, chats, authId, publicOrgIds, orgId) => filterEntitiesForOrg(entities, chats, authId, publicOrgIds, orgId),
);

const rowTypes = {
  "base-lines-list-item": ChatListRowType.RECENT_SEARCH,
  "three-lines-list-item": ChatListRowType.RECENT_SEARCH_THREE_LINES,
  "four-lines-list-item": ChatListRowType.RECENT_SEARCH_FOUR_LINES,
} as const;

function getUserRowType(user: UserRecord) {
  const [employee] = Object.values(user.employees_info ?? {});
  return rowTypes[
    getUserListItemKind({
      position: employee?.position,
      organization: employee?.organization_name,
      email: getUserEmail(user),
    })
  ];
}

export function getRecentSearchRows(state: RootState, compact: boolean): ChatListItem[] {
  const entities = getRecentSearchEntities(state);
  if (entities.length === 0) {
    return [];
  }
  const rows = entities.map(({ item, index }) => ({
    time: 0,
    id: String(index),
    isSeparator: false,
    compact,
    type: item.entity === "user" ? getUserRowType(item.data) : ChatListRowType.RECENT_SEARCH,
  }));
  return [getRecentSearchHeaderRow(compact), ...rows];
}
