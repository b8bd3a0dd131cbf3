/*
 * Compares the address with the chat it led to, and redirects in an effect if the chat is a thread
 * or has an alias that the address does not use.
 */
import { useEffect } from "react";
import { openThreadById } from "#www/chats/commands/open-thread.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getRouteChatTarget } from "#www/chats/navigation/current-location.ts";
import { navigateToChat, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

/** A chat has one address: whoever comes by another one is sent there. Tells whether that is under way. */
export function useCanonicalRedirect(chatId: string | undefined, timestamp: number | undefined): boolean {
  const dispatch = useAppDispatch();
  const chatAlias = useShallowSelector(state => getChat(state, chatId)?.alias, [chatId]);
  const threadId = chatId && isThreadId(chatId) ? chatId : undefined;
  // For a chat with the alias "news", an address by id gives "news" here; an address by that alias
  // gives undefined, which ends the redirect.
  const alias = chatAlias && getRouteChatTarget()?.alias !== chatAlias ? chatAlias : undefined;

  useEffect(() => {
    if (!threadId && !alias) return;
    modalsManager.withUnblockNavigation(() => {
      // A thread wins over an alias: the root replaces its address first, then the thread is
      // opened by id.
      if (threadId) {
        navigateToRoot({ redirect: true });
        dispatch(openThreadById(threadId, timestamp));
      } else {
        const logParams = { source: "redirect_to_alias" };
        navigateToChat({ alias, preserveState: true, redirect: true, anchorTimestamp: timestamp, logParams });
      }
    });
  }, [threadId, alias, timestamp, dispatch]);
  // Computed during render, so the caller hears of the redirect before the effect starts it.
  return !!threadId || !!alias;
}
