/*
 * Leads from a one-time token to the private chat with the user behind it. The registry first
 * tells who that user is. If the store has a chat with them that needs no creation, the app
 * navigates there; otherwise a chat is built from the user and stored along with the token.
 */
import type { CancelToken } from "#shared/async/cancellation.ts";
import { chatFromUser } from "#www/chats/model/chat-from-user.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { getChat, needsChatCreation } from "#www/chats/selectors/chat-selectors.ts";
import { chatsMetaActions } from "#www/state/slices/chats-meta.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { storeNewChat } from "./store-new-chat.ts";

export interface OneTimeToken {
  token: string;
  cancelToken: CancelToken;
}

/** Somebody gave out a link with which one person may write to them; the token is spent with the first message. */
export const resolveOneTimeToken =
  ({ token, cancelToken }: OneTimeToken): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const waitOnlineTokenProvider = transport.waitUntilReadyProviderFactory();
    const { user } = await registryApi.resolveOneTimeUserToken(token, { cancelToken, waitOnlineTokenProvider });
    // Read after the request, so a chat that arrived in the meantime is found.
    const state = getState();
    const chatId = makePrivateChatId(user.guid, state.authId);
    // A chat that still needs creation is treated like a missing one, because its creation will
    // want the token.
    if (getChat(state, chatId) && !needsChatCreation(state, chatId)) {
      navigateToChat({ chatId, redirect: true });
      return;
    }
    const chat = chatFromUser(user, state.authId, getCurrentOrgId(state));
    // Both changes go in one dispatch. The token is filed under the chat id, where
    // PrivateChatCreation looks it up for its request.
    dispatch(combineActions(storeNewChat(chat, user), chatsMetaActions.addOneTimeToken({ token, chatId })));
  };
