import { ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import { isPrivateChatId, partnerGuidFromChatId } from "#www/chats/model/chat-id.ts";
import { getChat, needsChatCreation } from "#www/chats/selectors/chat-selectors.ts";
import type { AppThunk } from "#www/state/types.ts";
import { privateChatCreation } from "./private-chat-creation.ts";

/**
 * Calls `done` once the chat exists on the backend, which makes a private chat with the first message. `strict`: only a
 * chat with a version of the backend counts.
 */
export const ensureChat =
  (chatId: string, done: (error?: unknown) => void, strict = false): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const chat = getChat(state, chatId);
    if (!isPrivateChatId(chatId)) {
      done(chat ? undefined : new ChatNotFoundError({ chatId }));
      return;
    }
    if (chat && !needsChatCreation(state, chatId) && (!strict || chat.version > 0)) {
      done();
      return;
    }
    const guid = partnerGuidFromChatId(chatId, state.authId) ?? state.authId;
    privateChatCreation.create(guid, dispatch, getState).then(() => done(), done);
  };

export const ensureChatThen =
  (chatId: string, action: AppThunk<unknown>, onFailure?: (error: unknown) => void): AppThunk =>
  dispatch => {
    dispatch(
      ensureChat(chatId, error => {
        if (error === undefined) {
          dispatch(action);
        } else {
          onFailure?.(error);
        }
      }),
    );
  };
