import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from "react";
import { ignoreCanceled, makeCancelable } from "#shared/async/cancellation.ts";
import { useThrowInRender } from "#www/chat-screen/window/use-throw-in-render.ts";
import { loadChatHistory } from "#www/chats/commands/load-history.ts";
import { isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getConversation } from "#www/chats/selectors/conversation-selectors.ts";
import { getChatRegistry } from "#www/chats/selectors/message-selectors.ts";
import { createHistoryRequest } from "#www/state/history/history-request.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import type { AppStore } from "#www/state/types.ts";
import { type MessageListAdapter, MessageListDataSource } from "./message-list-data-source.ts";

const makeAdapter = (store: AppStore, chatId: string): MessageListAdapter => ({
  getHistoryChunkLimit: () => 40,
  getStartHistoryChunkLimit: () => 80,
  isMember: () => isChatSubscribed(store.getState(), chatId),
  setHistoryAnchor: anchor => store.dispatch(conversationsActions.setAnchor(chatId, anchor)),
  requestHistory: (name, request) => createHistoryRequest(store, name, request),
});

/** The message list of one chat; the component that calls it lives as long as the chat is shown. */
export function useMessagesListController(chatId: string, readSuppressed = false) {
  const store = useAppStore();
  const throwInRender = useThrowInRender();
  const [controller] = useState(() => new MessageListDataSource(chatId, makeAdapter(store, chatId), readSuppressed));
  const state = useSyncExternalStore(controller.subscribe, () => controller.state);

  // Before the first paint: a chat that is known shows its messages at once.
  useLayoutEffect(() => {
    const update = () => {
      const current = store.getState();
      const registry = getChatRegistry(current, chatId);
      const conversation = getConversation(current, chatId);
      if (registry && conversation) controller.updateData(registry, conversation);
    };
    update();
    const unsubscribe = store.subscribe(update);
    return () => {
      unsubscribe();
      controller.destroy();
    };
  }, [store, chatId, controller]);

  const isMissing = useAppSelector(current => !getChatRegistry(current, chatId) || !getConversation(current, chatId));
  useEffect(() => {
    if (!isMissing) return;
    const loading = makeCancelable(store.dispatch(loadChatHistory(chatId)));
    loading.catch(ignoreCanceled(throwInRender));
    return () => loading.cancel();
  }, [store, chatId, isMissing, throwInRender]);

  return { state, controller };
}
