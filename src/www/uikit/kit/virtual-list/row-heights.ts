import type { RowRange } from "./row-window.ts";
import type { GetRowHeight } from "./virtual-list-props.ts";

interface RowsToRead<T> extends RowRange {
  items: readonly T[];
  getRowHeight: GetRowHeight<T>;
  viewportWidth: number;
  getRowElement: (index: number) => HTMLElement | undefined;
}

/**
 * The heights of all rows. While the list only scrolls, just the rendered rows can have changed: the others are asked
 * again when one of those has, or when the owner's data or the width are others.
 */
export class RowHeights<T> {
  #heights = new Float64Array();
  #source: unknown[] = [];

  read(rows: RowsToRead<T>): (index: number) => number {
    const { items, getRowHeight, viewportWidth, begin, end } = rows;
    const source = [items, getRowHeight, viewportWidth];
    const isSame = source.every((part, position) => part === this.#source[position]);
    this.#source = source;
    if (!isSame || this.#update(rows, begin, Math.min(end + 1, items.length))) {
      this.#heights = new Float64Array(items.length);
      this.#update(rows, 0, items.length);
    }
    const heights = this.#heights;
    return index => heights[index] ?? 0;
  }

  forget(): void {
    this.#source = [];
  }

  #update({ items, getRowHeight, viewportWidth, getRowElement }: RowsToRead<T>, begin: number, end: number): boolean {
    let hasChanged = false;
    let index = begin;
    const getElement = () => getRowElement(index);
    for (; index < end; index++) {
      const height = getRowHeight({ item: items[index] as T, index, items, getElement, viewportWidth });
      hasChanged ||= height !== this.#heights[index];
      this.#heights[index] = height;
    }
    return hasChanged;
  }
}
