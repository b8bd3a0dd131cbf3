/*
 * Keeps one list data source per mounted component and joins it to the application store. Each
 * store change hands the chat's registry and conversation to the source, and the state it
 * publishes comes back to React through its own subscription. While either record is absent, a
 * second path loads the history, whose arrival in the store reaches the source by that same
 * update.
 */
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from "react";
import { ignoreCanceled, makeCancelable } from "#shared/async/cancellation.ts";
import { useThrowInRender } from "#www/chat-screen/window/use-throw-in-render.ts";
import { loadChatHistory } from "#www/chats/commands/load-history.ts";
import { getConversation } from "#www/chats/selectors/conversation-selectors.ts";
import { getChatRegistry } from "#www/chats/selectors/message-selectors.ts";
import { chatOpenTimer } from "#www/foundations/telemetry/chat-open-timer.ts";
import { useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import { createListAdapter } from "./message-list-adapter.ts";
import { MessageListDataSource } from "./message-list-data-source.ts";

/** The message list of one chat; the component that calls it lives as long as the chat is shown. */
export function useMessagesListController(chatId: string, readSuppressed = false) {
  const store = useAppStore();
  const throwInRender = useThrowInRender();
  // The initializer runs once, so a later change of chatId or readSuppressed does not reach this
  // source.
  const [controller] = useState(
    () => new MessageListDataSource(chatId, createListAdapter(store, chatId), readSuppressed),
  );
  const state = useSyncExternalStore(controller.subscribe, () => controller.state);

  // Before the first paint: a chat that is known shows its messages at once.
  useLayoutEffect(() => {
    const update = () => {
      const current = store.getState();
      const registry = getChatRegistry(current, chatId);
      const conversation = getConversation(current, chatId);
      if (registry && conversation) controller.updateData(registry, conversation);
    };
    // Attached before the first update, so that a page request begun by it would be heard too.
    controller.onPageRequestStart.addListener(chatOpenTimer.onFirstPageRequestStart, { once: true });
    controller.onPageRequestEnd.addListener(chatOpenTimer.onFirstPageRequestEnd, { once: true });
    // A subscription reports later changes only, so what the store holds already is handed over
    // here.
    update();
    const unsubscribe = store.subscribe(update);
    return () => {
      unsubscribe();
      controller.destroy();
    };
  }, [store, chatId, controller]);

  useEffect(() => {
    if (!state.isLoading) chatOpenTimer.onChatOpened();
  }, [state.isLoading]);

  const isMissing = useAppSelector(current => !getChatRegistry(current, chatId) || !getConversation(current, chatId));
  useEffect(() => {
    if (!isMissing) return;
    // Cancelled when the chat goes or both records have come; that rejection is ignored, any other
    // goes to throwInRender.
    const loading = makeCancelable(store.dispatch(loadChatHistory(chatId)));
    loading.catch(ignoreCanceled(throwInRender));
    return () => loading.cancel();
  }, [store, chatId, isMissing, throwInRender]);

  return { state, controller };
}
