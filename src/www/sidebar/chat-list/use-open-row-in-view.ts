import { type RefObject, useEffect, useRef } from "react";
import type { ChatListItem } from "#www/chats/list/chat-list-item.ts";
import type { VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";

/** A chat that was opened from elsewhere is shown in the list, once; then the list is the user's to scroll again. */
export function useOpenRowInView(
  list: RefObject<VirtualListHandle<ChatListItem> | null>,
  items: readonly ChatListItem[],
  openChatId: string | undefined,
  shown: boolean,
): void {
  const wantedId = useRef<string>(undefined);
  useEffect(() => {
    wantedId.current = openChatId;
  }, [openChatId]);

  useEffect(() => {
    if (!shown || !openChatId || wantedId.current !== openChatId) return;
    // The row of a new chat comes later.
    const index = items.findIndex(({ id }) => id === openChatId);
    if (index < 0) return;
    wantedId.current = undefined;
    const row = list.current?.getRowNode(index);
    if (row) row.scrollIntoView({ block: "nearest" });
    else list.current?.scrollToElement(index);
  }, [list, items, openChatId, shown]);
}
