/*
 * Brings the chat behind a navigation target into the store. The fields are tried in a fixed
 * order: thread or chat id, guid, nickname, then alias or invitation. Targets that name a person
 * end in openChatWithUser, which can also build a chat that has no history yet; others load a
 * thread, a history or the group's info. Success is reported to chatOpenTimer, while a failure
 * rejects before that.
 */
import { ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import { isThreadId, privateChatGuids } from "#www/chats/model/chat-id.ts";
import type { NavigationTarget } from "#www/chats/navigation/navigation-target.ts";
import { isChatLoaded } from "#www/chats/selectors/chat-selectors.ts";
import { findUserByNickname } from "#www/chats/selectors/user-selectors.ts";
import { chatOpenTimer } from "#www/foundations/telemetry/chat-open-timer.ts";
import { resolveChatTarget } from "#www/state/selectors/resolve-chat-target.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { chatsMetaActions } from "#www/state/slices/chats-meta.ts";
import type { AppThunk } from "#www/state/types.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { fetchUser } from "./fetch-user.ts";
import { loadChatHistory } from "./load-history.ts";
import { openChatWithUser } from "./open-chat-with-user.ts";
import { resolveThread } from "./resolve-thread.ts";

/**
 * A function, so the wait for the transport starts when a request asks for it and not when this
 * module loads.
 */
const config = { waitOnlineTokenProvider: () => transport.waitUntilReady() };

const resolveUser =
  (guid: string): AppThunk<Promise<void>> =>
  async dispatch => {
    const user = await dispatch(fetchUser({ guid, config }));
    if (!user) {
      throw new ChatNotFoundError({ guid });
    }
    await dispatch(openChatWithUser(user));
  };

const resolveNickname =
  (nickname: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A user already in the store saves the request. Suggestions may contain similar names, so
    // only an exact match is taken.
    const stored = findUserByNickname(getState(), nickname);
    const user =
      stored ?? (await registryApi.suggest({ term: nickname })).users.find(each => each.nickname === nickname);
    if (!user) {
      throw new ChatNotFoundError({});
    }
    // Ties the nickname from the link to the guid before the chat is opened.
    dispatch(chatsMetaActions.addRouteNickname({ routeNickname: nickname, guid: user.guid }));
    await dispatch(openChatWithUser(user));
  };

/** Brings the chat that a link names into the store; rejects with the reason why the user cannot have it. */
export const resolveChat =
  (target: NavigationTarget): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const chatId = resolveChatTarget(getState(), target);
    // Knowing the id is not enough, the chat must be loaded too. This early return leaves the
    // timer alone.
    if (chatId !== undefined && isChatLoaded(getState(), chatId)) {
      return;
    }
    const { guid, nickname, alias, inviteHash } = target;
    if (target.chatId !== undefined && isThreadId(target.chatId)) {
      await dispatch(resolveThread(target.chatId));
    } else if (target.chatId !== undefined) {
      // The partner is the guid that is not the user's own. When the user is not among the guids,
      // or there is no other one, partner is falsy and the history is loaded by chat id.
      const guids = privateChatGuids(target.chatId);
      const partner = guids.includes(getState().authId) && guids.find(each => each !== getState().authId);
      // The backend has a private chat only from its first message on.
      await dispatch(partner ? resolveUser(partner) : loadChatHistory(target.chatId, inviteHash));
    } else if (guid !== undefined) {
      await dispatch(resolveUser(guid));
    } else if (nickname !== undefined) {
      await dispatch(resolveNickname(nickname));
    } else if (alias !== undefined || inviteHash !== undefined) {
      // With both given, the alias is used and the invitation is left out.
      const locator = alias === undefined ? { inviteHash } : { alias };
      const features = ["should_return_alternative_accounts"];
      dispatch(chatsActions.addChat(await registryApi.getGroupChatInfo(locator, config, features)));
    } else {
      throw new ChatNotFoundError({});
    }
    // Counted by what the target named: a private chat reached by its chat id is reported as a
    // chat, not as a user.
    if (guid === undefined && nickname === undefined) chatOpenTimer.onChatResolved();
    else chatOpenTimer.onUserResolved();
  };
