/*
 * Resolves aliases, nicknames, invite hashes and one-time tokens to the id of a chat or user. The
 * tables fill mostly as a by-product of chats and users arriving through shared and chats actions,
 * with a few actions of their own beside them. Invite hashes and one-time tokens are kept in both
 * directions, because removal starts from the chat id and needs the name stored for it. The two
 * tables of such a pair have to change together.
 */
import { Map as ImmutableMap } from "immutable";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import { chatsActions } from "./chats.ts";

/**
 * The maps are immutable: `set` and `delete` return a new map, which must be assigned back to the
 * state or the change is lost.
 */
type Lookup = ImmutableMap<string, string>;

export interface ChatsMetaState {
  aliasToChatId: Lookup;
  nicknameToGuid: Lookup;
  inviteHashToChatId: Lookup;
  chatIdToInviteHash: Lookup;
  /**
   * Filled only by addRouteNickname; users arriving with a history go into `nicknameToGuid`
   * instead.
   */
  routeNicknameToGuid: Lookup;
  oneTimeTokenToChatId: Lookup;
  chatIdToOneTimeToken: Lookup;
}

const chatsMeta = createActionNamespace("chatsMeta");

export const chatsMetaActions = {
  addNickname: chatsMeta.createAction("addNickname", (data: { nickname: string; guid: string }) => data),
  addRouteNickname: chatsMeta.createAction("addRouteNickname", (data: { routeNickname: string; guid: string }) => data),
  addOneTimeToken: chatsMeta.createAction("addOneTimeToken", (data: { token: string; chatId: string }) => data),
  invalidateOneTimeToken: chatsMeta.createAction("invalidateOneTimeToken", (data: { chatId: string }) => data),
};

type ChatNames = Pick<ChatRecord, "chat_id"> & Partial<Pick<ChatRecord, "alias" | "invite_hash">>;

function addChatNames(state: ChatsMetaState, { chat_id, alias, invite_hash }: ChatNames): void {
  // Threads get no entries, so their ids cannot take over a name that leads to a chat.
  if (isThreadId(chat_id)) return;
  // A record without an alias leaves the table alone, so entries made earlier still resolve.
  if (alias) state.aliasToChatId = state.aliasToChatId.set(alias, chat_id);

  const knownHash = state.chatIdToInviteHash.get(chat_id);
  // Also covers a chat that had no hash and still has none. When chat c moves from hash h1 to h2,
  // both h1 entries are deleted first and then both h2 entries written; when the hash is gone,
  // only the deletion runs.
  if (knownHash === invite_hash) return;
  if (knownHash) {
    state.inviteHashToChatId = state.inviteHashToChatId.delete(knownHash);
    state.chatIdToInviteHash = state.chatIdToInviteHash.delete(chat_id);
  }
  if (invite_hash) {
    state.inviteHashToChatId = state.inviteHashToChatId.set(invite_hash, chat_id);
    state.chatIdToInviteHash = state.chatIdToInviteHash.set(chat_id, invite_hash);
  }
}

function dropOneTimeToken(state: ChatsMetaState, chatId: string): void {
  // The token has to be read before anything is deleted, since it is the key needed for the
  // opposite table.
  const token = state.chatIdToOneTimeToken.get(chatId);
  if (token === undefined) return;
  state.chatIdToOneTimeToken = state.chatIdToOneTimeToken.delete(chatId);
  state.oneTimeTokenToChatId = state.oneTimeTokenToChatId.delete(token);
}

function addNickname(state: ChatsMetaState, { nickname, guid }: Pick<UserRecord, "guid" | "nickname">): void {
  // Users without a nickname are skipped; otherwise they would overwrite one another under the
  // same key.
  if (nickname) state.nicknameToGuid = state.nicknameToGuid.set(nickname, guid);
}

export const chatsMetaReducer = createSliceReducer<ChatsMetaState>({
  aliasToChatId: ImmutableMap(),
  nicknameToGuid: ImmutableMap(),
  inviteHashToChatId: ImmutableMap(),
  chatIdToInviteHash: ImmutableMap(),
  routeNicknameToGuid: ImmutableMap(),
  oneTimeTokenToChatId: ImmutableMap(),
  chatIdToOneTimeToken: ImmutableMap(),
})
  .add(chatsMetaActions.addNickname, (state, action) => {
    addNickname(state, action);
  })
  .add(chatsMetaActions.addRouteNickname, (state, { routeNickname, guid }) => {
    state.routeNicknameToGuid = state.routeNicknameToGuid.set(routeNickname, guid);
  })
  .add(chatsMetaActions.addOneTimeToken, (state, { token, chatId }) => {
    state.oneTimeTokenToChatId = state.oneTimeTokenToChatId.set(token, chatId);
    // dropOneTimeToken finds the token only through this second entry, so without it the token
    // could not be invalidated by chat id.
    state.chatIdToOneTimeToken = state.chatIdToOneTimeToken.set(chatId, token);
  })
  .add(chatsMetaActions.invalidateOneTimeToken, (state, { chatId }) => {
    dropOneTimeToken(state, chatId);
  })
  .add(sharedActions.createPrivateChat, (state, { user, chat }) => {
    addNickname(state, user);
    dropOneTimeToken(state, chat.chat_id);
  })
  .add(sharedActions.updateHistory, (state, { chats = [], users = [] }) => {
    for (const chat of chats) {
      addChatNames(state, chat);
      // A one-time token stops resolving once its chat arrives in a history. The addChat and
      // updateInfo actions leave tokens in place.
      dropOneTimeToken(state, chat.chat_id);
    }
    for (const user of users) addNickname(state, user);
  })
  .add(chatsActions.addChat, (state, { chat }) => {
    // A full record without an invite hash removes the known one, whereas updateInfo passes the
    // known hash back in when its data has none.
    addChatNames(state, chat);
  })
  .add(chatsActions.updateInfo, (state, { data }) => {
    // A change of something else leaves the hash out.
    addChatNames(state, { ...data, invite_hash: data.invite_hash ?? state.chatIdToInviteHash.get(data.chat_id) });
  });
