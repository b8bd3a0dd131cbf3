import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { createHistoryRequest, type HistoryQuery, type HistoryRequest } from "#www/state/history/history-request.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import type { AppStore } from "#www/state/types.ts";

/** What the list needs of the store. */
export interface MessageListAdapter {
  getHistoryChunkLimit(): number;
  getStartHistoryChunkLimit(): number;
  /** To a visitor nothing is new, and the chat opens at its newest message. */
  isMember(): boolean;
  /** Stores where the reader left the chat; nothing for its end. */
  setHistoryAnchor(anchor: HistoryAnchor | undefined): void;
  requestHistory(name: string, request: HistoryQuery): HistoryRequest;
}

export const createListAdapter = (store: AppStore, chatId: string): MessageListAdapter => ({
  getHistoryChunkLimit: () => 40,
  getStartHistoryChunkLimit: () => 80,
  isMember: () => isChatSubscribed(store.getState(), chatId),
  setHistoryAnchor: anchor => store.dispatch(conversationsActions.setAnchor(chatId, anchor)),
  requestHistory: (name, request) => createHistoryRequest(store, name, request),
});
