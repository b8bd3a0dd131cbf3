import { useCallback, useMemo, useRef } from "react";
import type { RowHeightQuery } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { type TypographyTable, useTypography } from "#www/uikit/services/typography/typography-table.ts";

type RowKey<Item> = (item: Item, index: number, items: readonly Item[]) => string;
type DefaultHeight<Item> = (item: Item, index: number, items: readonly Item[], typography: TypographyTable) => number;

/** Rows of one key have one height: it is measured once, and guessed until then. */
export function useRowHeightCache<Item>(getKey: RowKey<Item>, getDefaultHeight: DefaultHeight<Item>) {
  const typography = useTypography();
  // Another typography has other heights, so it starts with an empty cache.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  const cache = useMemo(() => new Map<string, number>(), [typography]);
  const measuredWidth = useRef<number>(undefined);

  return useCallback(
    ({ item, index, items, getElement, viewportWidth }: RowHeightQuery<Item>) => {
      if (measuredWidth.current !== viewportWidth) cache.clear();
      measuredWidth.current = viewportWidth;
      const key = getKey(item, index, items);
      const known = cache.get(key);
      if (known) return known;
      const measured = getElement()?.clientHeight;
      if (measured) cache.set(key, measured);
      return measured || getDefaultHeight(item, index, items, typography);
    },
    [getKey, getDefaultHeight, typography, cache],
  );
}
