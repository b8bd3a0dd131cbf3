import { type RefObject, useEffect, useRef } from "react";
import type { ChatListItem } from "#www/chats/list/chat-list-item.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";

/** Whoever closes a chat or thread goes on from its row, or from the first one in view when the list has moved on. */
export function useFocusAfterClose(
  list: RefObject<VirtualListHandle<ChatListItem> | null>,
  items: readonly ChatListItem[],
  openChatId: string | undefined,
): void {
  const lastChatId = useRef<string>(undefined);
  const focusRowOf = useEventCallback((chatId: string) => {
    // Unless something else has it, the focus went with the chat.
    if (document.activeElement !== document.body) return;
    const index = items.findIndex(({ id }) => id === chatId);
    const row = list.current?.getRowNode(index) ?? list.current?.getFirstVisibleNode();
    if (!row) return;
    focusManager.setFocus(row, { preventScroll: true });
    // Rows are drawn ahead of what is in view.
    list.current?.scrollIntoViewIfNeeded(row);
  });

  useEffect(() => {
    const closedChatId = lastChatId.current;
    lastChatId.current = openChatId;
    if (closedChatId && !openChatId) focusRowOf(closedChatId);
  }, [openChatId, focusRowOf]);
}
