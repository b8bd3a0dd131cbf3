/*
 * Turns recent search results into list rows below a header. Users get a row type that fits the
 * details known about them, and other entities get the plain one.
 */
import { getUserListItemKind } from "#www/chats/model/user-list-item.ts";
import { getUserEmail } from "#www/chats/model/user-model.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getRecentSearchEntities } from "#www/chats/selectors/recent-search.ts";
import type { RootState } from "#www/state/types.ts";
import { type ChatListItem, ChatListRowType, getRecentSearchHeaderRow } from "./chat-list-item.ts";

const rowTypes = {
  "base-lines-list-item": ChatListRowType.RECENT_SEARCH,
  "three-lines-list-item": ChatListRowType.RECENT_SEARCH_THREE_LINES,
  "four-lines-list-item": ChatListRowType.RECENT_SEARCH_FOUR_LINES,
} as const;

function getUserRowType(user: UserRecord) {
  // Only the first employee entry counts; a user without any passes undefined for position and
  // organisation.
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
  // Without results even the header is left out.
  if (entities.length === 0) {
    return [];
  }
  // The row's id is the result's index as text, not a user or chat id, so it has to be resolved
  // through the recent search entities.
  const rows = entities.map(({ item, index }) => ({
    time: 0,
    id: String(index),
    isSeparator: false,
    compact,
    type: item.entity === "user" ? getUserRowType(item.data) : ChatListRowType.RECENT_SEARCH,
  }));
  return [getRecentSearchHeaderRow(compact), ...rows];
}
