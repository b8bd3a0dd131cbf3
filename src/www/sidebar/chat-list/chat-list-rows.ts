/*
 * Gives each row its identity and its height for the virtual chat list. Sizing has two halves that
 * belong together: one function names a group of rows of equal height, the other computes the
 * height in pixels for a group. The list caches heights under the group name, so whatever changes
 * the computed height must change the name too.
 */
import { type ChatListItem, ChatListRowType } from "#www/chats/list/chat-list-item.ts";
import {
  chatListRowHeight,
  compactRowHeight,
  markersListHeight,
} from "#www/shell/components/chat-list-item/chat-list-row-height.ts";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import type { TypographyTable } from "#www/uikit/services/typography/typography-table.ts";

const separatorHeight = 4;

/** Also the id under which a row is dragged. */
export const chatListRowKey = (item: ChatListItem): string => `${item.type}:${item.id}`;

/** Rows of one key have one height. It is asked for thousands of rows in each scrolled frame. */
export function chatListRowHeightKey(item: ChatListItem, index: number): string {
  // `ListHeader.getHeight` takes the index into account, so the header at place 0 must not share a
  // cached height with one further down.
  if (item.type === ChatListRowType.RECOMMENDED_CHAT_HEADER && index === 0) return "first header";
  if (item.compact) return "compact";
  return item.markers?.length ? `${item.type}_${item.markers.length}` : `${item.type}`;
}

export function chatListRowDefaultHeight(
  item: ChatListItem,
  index: number,
  _items: readonly ChatListItem[],
  typography: TypographyTable,
): number {
  switch (item.type) {
    case ChatListRowType.CHAT:
    case ChatListRowType.RECOMMENDED_CHAT: {
      if (item.compact) return compactRowHeight(typography);
      const hasMarkers = Boolean(item.markers?.length);
      // Compact rows have returned by now, so only full rows ever add the strip of markers. An
      // empty marker list counts as none.
      return chatListRowHeight(typography, hasMarkers) + (hasMarkers ? markersListHeight(typography, true) : 0);
    }
    case ChatListRowType.SEPARATOR:
      return separatorHeight;
    case ChatListRowType.RECOMMENDED_CHAT_HEADER:
      return ListHeader.getHeight(typography, index, "large");
    default:
      return chatListRowHeight(typography, false);
  }
}
