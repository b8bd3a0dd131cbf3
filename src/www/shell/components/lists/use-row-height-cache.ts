import { useCallback, useMemo, useRef } from "react";
import type { RowHeightQuery } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { type TypographyTable, useTypography } from "#www/uikit/services/typography/typography-table.ts";

type RowKey<Item> = (item: Item, index: number, items: readonly Item[]) => string;
type DefaultHeight<Item> = (item: Item, index: number, items: readonly Item[], typography: TypographyTable) => number;

interface MeasureQuery {
  key: string;
  cache: Map<string, number>;
  getElement: () => HTMLElement | undefined;
  getDefaultHeight: () => number;
}

export type MeasureRowHeight = (query: MeasureQuery) => number;

const measure = ({ key, cache, getElement }: MeasureQuery): number => {
  const height = getElement()?.clientHeight ?? 0;
  if (height) cache.set(key, height);
  return height;
};

/** Rows of one key are measured once. */
const measureRowHeightOnce: MeasureRowHeight = query =>
  query.cache.get(query.key) || measure(query) || query.getDefaultHeight();

/** For rows that change their height while they are shown. */
export const measureRowHeightFresh: MeasureRowHeight = query =>
  measure(query) || query.cache.get(query.key) || query.getDefaultHeight();

export function useRowHeightCache<Item>(
  getKey: RowKey<Item>,
  defaultHeight: number | DefaultHeight<Item> = 30,
  measureRow: MeasureRowHeight = measureRowHeightOnce,
) {
  const typography = useTypography();
  // Another typography has other heights, so it starts with an empty cache.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  const cache = useMemo(() => new Map<string, number>(), [typography]);
  const measuredWidth = useRef<number>(undefined);

  const getRowHeight = useCallback(
    ({ item, index, items, getElement, viewportWidth }: RowHeightQuery<Item>) => {
      if (measuredWidth.current !== viewportWidth) cache.clear();
      measuredWidth.current = viewportWidth;
      return measureRow({
        key: getKey(item, index, items),
        cache,
        getElement,
        getDefaultHeight: () =>
          typeof defaultHeight === "number" ? defaultHeight : defaultHeight(item, index, items, typography),
      });
    },
    [getKey, defaultHeight, measureRow, typography, cache],
  );
  const invalidateRows = useCallback(
    (key?: string) => (key === undefined ? cache.clear() : cache.delete(key)),
    [cache],
  );
  const handleUpdate = useCallback(
    (item: Item, index: number, items: readonly Item[], done: () => void) => {
      cache.delete(getKey(item, index, items));
      done();
    },
    [cache, getKey],
  );
  return { getRowHeight, invalidateRows, handleUpdate };
}
