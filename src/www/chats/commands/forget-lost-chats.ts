/*
 * Finds chats that the user lost access to and handles each as a removal. It requests the last
 * messages of all chats, takes the stored chats which that answer does not name, and asks for each
 * of them on its own. A chat that comes back is stored anew, and one that is refused goes through
 * handleYouRemoved. Failures end in the log, not with the caller.
 */
import { ignoreCanceled } from "#shared/async/cancellation.ts";
import { isChatMember } from "#www/chats/model/chat-model.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { handleYouRemoved } from "./membership-events.ts";

const { ACCESS_DENIED, ENTITY_NOT_FOUND } = ResponseError.ResponseStatus;

/**
 * Private chats, and chats the user is no member of, are left out: there is no membership to lose
 * in them.
 */
function findUnnamedChats(state: RootState, named: ReadonlySet<string>): string[] {
  return state.metastore.order.ids.filter(chatId => {
    const chat = getChat(state, chatId);
    return !named.has(chatId) && chat?.private !== true && isChatMember(chat);
  });
}

/** The answer about all chats may leave one out for other reasons, so the chat itself is asked for. */
const checkChat =
  (chatId: string): AppThunk<Promise<void>> =>
  async dispatch => {
    try {
      const chat = await messengerApi.getChat({ chatId });
      if (chat) dispatch(chatsActions.addChat(chat));
    } catch (error) {
      // Only these two statuses mean that the chat is lost. Any other error says nothing about
      // membership, so it is thrown on, which also ends the loop over the remaining chats.
      if (!ResponseError.is(error) || !(error.statusIs(ACCESS_DENIED) || error.statusIs(ENTITY_NOT_FOUND))) throw error;
      dispatch(handleYouRemoved({ chatId, relation: undefined, selfRemoved: false, silent: true }));
    }
  };

/** Whoever was removed from a chat without a connection has not been told. */
export const forgetLostChats = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  try {
    const { histories } = await retry(() => messengerApi.requestLastMessages({}), { cancelInOffline: true });
    const named = new Set(histories.map(({ chat_id }) => chat_id));
    // The list is fixed before the first check, so removing a chat on the way does not disturb the
    // loop. The checks run one after another.
    for (const chatId of findUnnamedChats(getState(), named)) await dispatch(checkChat(chatId));
  } catch (error) {
    const fields = { level: "warn", source: "backend", sourceMethod: "forgetLostChats" } as const;
    ignoreCanceled(reason => logAppError(reason, fields))(error);
  }
};
