/*
 * Loads one message for each requested chat that has none in the store yet, in batches and only
 * while the flag is on. The loader is given four steps: test whether a chat needs loading, fetch a
 * batch, store its history, and handle a chat that failed. They all reach the store through
 * getAppStore when they run, so it need not exist when the module loads.
 */
import { isChatMember } from "#www/chats/model/chat-model.ts";
import type { HistoryRecord } from "#www/chats/model/conversation-record.ts";
import { BatchedItemLoader, type BatchResult } from "#www/foundations/async/batched-item-loader.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import type { NormalizedHistory } from "#www/transport/wire/history-reader.ts";

const source = "chatsLastMessageController";

interface LoadedChats extends BatchResult<string> {
  history: NormalizedHistory;
}

function needsLastMessage(state: RootState, chatId: string): boolean {
  const registry = state.messages.chats.get(chatId);
  // A registry entry alone is not enough: with a lastTimestamp of 0 the chat still counts as not
  // loaded.
  const isLoaded = registry !== undefined && registry.lastTimestamp > 0;
  const chat = state.chats.get(chatId);
  // For a thread the membership test also gets the parent chat, looked up through threadData.
  return !isLoaded && isChatMember(chat, chat?.threadData && state.chats.get(chat.threadData.chatId));
}

const getChatIds = (histories: readonly HistoryRecord[]) => histories.map(history => history.chat_id);

/** Loads the last messages of the chats on screen, where the first synchronisation left them out. */
export const chatsLastMessageController = new BatchedItemLoader<string, LoadedChats>({
  isEnabled: () => Boolean(getStaticFlag("lazyChatLastMessages", false)),
  needLoadItem: chatId => needsLastMessage(getAppStore().getState(), chatId),
  async fetchBatch(chatIds) {
    const history = await messengerApi.requestChatsHistory({ ChatIds: chatIds, Limit: 1 });
    const ids = getChatIds(history.histories);
    const missing = chatIds.filter(chatId => !ids.includes(chatId));
    // Chats that the answer leaves out are reported as errors. If a, b and c are requested and
    // histories come for a and c, then ids holds a and c, and errors holds b.
    return { history, ids, errors: new Map(missing.map(chatId => [chatId, new Error("The chat has no history")])) };
  },
  onBatchLoaded({ history }) {
    const { dispatch, getState } = getAppStore();
    dispatch(sharedActions.updateHistory({ ...history, authId: getState().authId, source }));
  },
  onError(chatId, error) {
    logAppError(error, { source: "backend", sourceMethod: `${source}:onError`, additional: { chatId } });
    // A chat that fails is taken out of the store as well as logged.
    getAppStore().dispatch(sharedActions.removeChat(chatId));
  },
});
