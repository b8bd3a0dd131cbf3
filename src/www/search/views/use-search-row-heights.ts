/*
 * Tells a list how high each search row is. Titles and messages are computed on each call, while
 * people and chats need their fields from the store, so their heights are kept per row.
 */
import { useCallback, useMemo } from "react";
import { getUserListItemHeight } from "#www/chats/model/user-list-item.ts";
import { getSearchListItem } from "#www/search/model/search-list-item.ts";
import type { SearchRow } from "#www/search/model/search-result.ts";
import { chatListRowHeight } from "#www/shell/components/chat-list-item/chat-list-row-height.ts";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { RowHeightQuery } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { useTypography } from "#www/uikit/services/typography/typography-table.ts";

/** The rows have the heights that their lines ask for, so none has to be measured. */
export function useSearchRowHeights(): (query: RowHeightQuery<SearchRow>) => number {
  // The store is only read when a height is asked for; there is no subscription here.
  const store = useAppStore();
  const typography = useTypography();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another typography has other heights
  const heights = useMemo(() => new WeakMap<SearchRow, number>(), [typography]);
  return useCallback(
    ({ item, index }) => {
      if (item.entity === "delimiter") return ListHeader.getHeight(typography, index, "large");
      if (item.entity === "message") return chatListRowHeight(typography, false);
      // The key is the row object itself, so a kept height lasts until the typography changes or
      // another object takes its place.
      const known = heights.get(item);
      if (known !== undefined) return known;
      // The search row passes its text as the position, so the height has to be asked for under
      // that name too.
      const { text, ...details } = getSearchListItem(store.getState(), item, false);
      const height = getUserListItemHeight({ ...details, position: text });
      heights.set(item, height);
      return height;
    },
    [heights, store, typography],
  );
}
