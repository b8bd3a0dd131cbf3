/*
 * Narrows the recent search hits to those of the current organisation. The selector hands the
 * stored hits, chats and organisation data to filterEntitiesForOrg, and reselect reuses the result
 * until one of these inputs changes.
 */
import { createSelector } from "reselect";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { isInOrganization } from "#www/chats/model/organization-model.ts";
import type { ChatsState } from "#www/state/slices/chats.ts";
import type { RecentSearchHit } from "#www/state/slices/recent-search.ts";
import type { RootState } from "#www/state/types.ts";
import { getCurrentOrgId, getPublicOrgIds } from "./chat-organizations.ts";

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
  // An empty array drops an entry, and `index` still counts the given list: when the first of
  // three is dropped, the others keep 1 and 2.
  return entities.flatMap((item, index) => {
    if (item.entity === "message") {
      return [];
    }
    const hit: RecentSearchHit = item;
    // A chat hit carries its own chat record, while a user hit is dropped when no private chat
    // with that user is stored.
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
