/*
 * Offers the context menu of a thread, which holds a single item: mark as seen or mark as unseen.
 * openThreadMenu first checks that there is something to offer, then opens the popup with
 * ThreadMenu, which works out the action once more and dispatches the matching command when the
 * item is chosen.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { markChatSeen, markChatUnseen } from "#www/chats/commands/read-state.ts";
import { canMarkChatUnseen } from "#www/chats/selectors/chat-kinds.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { hasUnreadThreadMessages } from "#www/chats/selectors/thread-selectors.ts";
import { useIsConnected } from "#www/foundations/connection/use-is-connected.ts";
import { openContextMenu } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch, useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { ItemsMenu, type MenuItemDescriptor } from "#www/uikit/kit/menu/items-menu.tsx";

type ThreadMenuAction = "MARK_SEEN" | "MARK_UNSEEN";

/**
 * The id is left out because the action itself becomes the id, and the text because it is
 * translated only when the menu is drawn.
 */
const looks: Record<ThreadMenuAction, Omit<MenuItemDescriptor, "id" | "text"> & { textKey: string }> = {
  MARK_SEEN: { textKey: "thread_menu.mark_seen", icon: "read-outline", uiLoggerScope: "btn_mark_seen" },
  MARK_UNSEEN: { textKey: "thread_menu.mark_unseen", icon: "tick-outline", uiLoggerScope: "btn_mark_unseen" },
};

/**
 * Unread messages come first: a thread that has them gets MARK_SEEN without a look at
 * canMarkChatUnseen. Undefined means that there is nothing to offer.
 */
function getThreadMenuAction(state: RootState, threadId: string): ThreadMenuAction | undefined {
  const threadData = getChat(state, threadId)?.threadData;
  if (threadData && hasUnreadThreadMessages(state, threadId, threadData)) return "MARK_SEEN";
  return canMarkChatUnseen(state, threadId) ? "MARK_UNSEEN" : undefined;
}

/** What can be done with a thread without opening it. */
function ThreadMenu({ threadId }: { threadId: string }) {
  const dispatch = useAppDispatch();
  // The store is read once through getState() instead of a selector, so later changes do not swap
  // the item.
  const store = useAppStore();
  const isConnected = useIsConnected();
  // The item stays what it is while the pointer is on its way to it.
  const [action] = useState(() => getThreadMenuAction(store.getState(), threadId));
  // The state may have changed between the check in openThreadMenu and the first render.
  if (!action) return null;
  const { textKey, ...look } = looks[action];
  const run = { MARK_SEEN: markChatSeen, MARK_UNSEEN: markChatUnseen }[action];
  // The connection, unlike the action, is followed live: the item is disabled while offline.
  return (
    <ItemsMenu
      items={[{ id: action, text: i18n(textKey), enabledPredicate: () => isConnected, ...look }]}
      onSelect={() => dispatch(run(threadId))}
    />
  );
}

export const openThreadMenu =
  (threadId: string, event: Parameters<typeof openContextMenu>[1]): AppThunk =>
  (dispatch, getState) => {
    // Stops here so that no empty popup opens.
    if (!getThreadMenuAction(getState(), threadId)) return;
    dispatch(openContextMenu({ component: ThreadMenu, props: { threadId }, uiLoggerScope: "menu_thread" }, event));
  };
