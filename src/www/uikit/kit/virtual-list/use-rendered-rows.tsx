/*
 * Turns a range of row indexes into React elements through a cache held in a memoized closure. The
 * cache lives until one of the inputs that rows are built from changes, and then every row is
 * built anew.
 */
import { Fragment, type ReactElement, useMemo } from "react";
import type { RowRange } from "./row-window.ts";
import type { RowQuery, VirtualListProps } from "./virtual-list-props.ts";

/** The rows of the window. Those that stay in it keep their elements, so scrolling renders only what comes in. */
export function useRenderedRows<T>(
  props: VirtualListProps<T>,
  { begin, end }: RowRange,
  getRowElement: (index: number) => HTMLElement | undefined,
  onUpdate: RowQuery<T>["onUpdate"],
): ReactElement[] {
  const { items, renderRow, getKey, getRowHeight, isDragging, isDraggable } = props;
  const activeElementIndex = props.activeElementIndex?.index ?? -1;
  // Each dependency has to keep its identity between renders, or the cache starts out empty again.
  const renderItem = useMemo(() => {
    const elements = new Map<number, ReactElement>();
    return (index: number, range: RowRange) => {
      // Without this the cache would grow with every row scrolled past. A Map allows deleting
      // while its keys are walked.
      for (const old of elements.keys()) if (old < range.begin || old > range.end) elements.delete(old);
      const item = items[index] as T;
      // Looked up when called, since a new row has no element yet while it renders.
      const getElement = () => getRowElement(index);
      const query = {
        item,
        index,
        items,
        activeElementIndex,
        onUpdate,
        getRowHeight,
        getElement,
        isDragging,
        isDraggable,
      };
      const element = elements.get(index) ?? <Fragment key={getKey(item, index)}>{renderRow(query)}</Fragment>;
      elements.set(index, element);
      return element;
    };
  }, [items, renderRow, getKey, getRowHeight, activeElementIndex, onUpdate, getRowElement, isDragging, isDraggable]);

  const rows: ReactElement[] = [];
  // The check against the length covers a range that reaches beyond the list.
  for (let index = begin; index <= end && index < items.length; index++) rows.push(renderItem(index, { begin, end }));
  return rows;
}
