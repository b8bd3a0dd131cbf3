/*
 * Turns a user into a private chat that can be shown. The store is asked first, then the history
 * is loaded, and only when neither yields the chat is a record built from the user and stored. The
 * caller gets the chat together with the user it was asked for.
 */
import { ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import { chatFromUser } from "#www/chats/model/chat-from-user.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { canCreateChats, canReachUser } from "#www/chats/selectors/chat-permissions.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { chatsMetaActions } from "#www/state/slices/chats-meta.ts";
import type { AppThunk } from "#www/state/types.ts";
import { loadChatHistory } from "./load-history.ts";
import { storeNewChat } from "./store-new-chat.ts";

/** The private chat with a user: the one there is, or one that the backend makes with the first message. */
export const openChatWithUser =
  (user: UserRecord): AppThunk<Promise<{ chat: ChatRecord; user: UserRecord }>> =>
  async (dispatch, getState) => {
    const { authId } = getState();
    const chatId = makePrivateChatId(authId, user.guid);
    const known = getChat(getState(), chatId);
    if (known) {
      if (user.nickname) {
        dispatch(chatsMetaActions.addNickname({ nickname: user.nickname, guid: user.guid }));
      }
      return { chat: known, user };
    }
    // Either permission is enough. Without both, the promise rejects before any history is loaded;
    // a chat already in the store has returned above and is not checked.
    if (!canCreateChats(getState()) && !canReachUser(getState(), user.guid)) {
      throw new ChatNotFoundError({ chatId });
    }
    // Written before on another device, maybe too long ago to come with the synchronisation.
    await dispatch(loadChatHistory(chatId)).catch(() => {});
    // The state is read anew because the load may have added the chat. A failed load is swallowed
    // above and simply shows here as no chat.
    const loaded = getChat(getState(), chatId);
    const chat = loaded ?? chatFromUser(user, authId, getCurrentOrgId(getState()));
    if (!loaded) {
      dispatch(storeNewChat(chat, user));
    }
    return { chat, user };
  };
