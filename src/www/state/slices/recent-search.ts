/*
 * Keeps the recent search hits, chats and users in one list with the newest first. The list can be
 * loaded whole, extended by one hit or emptied.
 */
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export type RecentSearchHit = { entity: "chat"; data: ChatRecord } | { entity: "user"; data: UserRecord };
export type RecentSearchState = RecentSearchHit[];

const maxHits = 7;
const recentSearch = createActionNamespace("recentSearch");

export const recentSearchActions = {
  init: recentSearch.createAction("init", (chatsOrUsers: RecentSearchState) => ({ chatsOrUsers })),
  add: recentSearch.createAction("add", (chatOrUser: RecentSearchHit) => ({ chatOrUser })),
  clear: recentSearch.createAction("clear"),
};

const getHitId = (hit: RecentSearchHit) => (hit.entity === "chat" ? hit.data.chat_id : hit.data.guid);

export const recentSearchReducer = createSliceReducer<RecentSearchState>([])
  .add(recentSearchActions.init, (_, { chatsOrUsers }) => chatsOrUsers)
  .add(recentSearchActions.add, (state, { chatOrUser }) => {
    // Adding a known hit moves it to the front instead of duplicating it. The entity is compared
    // too, so a chat and a user with equal ids remain two hits.
    const others = state.filter(hit => hit.entity !== chatOrUser.entity || getHitId(hit) !== getHitId(chatOrUser));
    // With seven hits stored, an eighth pushes out the last one.
    return [chatOrUser, ...others].slice(0, maxHits);
  })
  .add(recentSearchActions.clear, () => []);
