import type { RowWindow } from "./scroll-geometry.ts";

export interface RowHeightStore {
  get(row: number): number | undefined;
  set(row: number, height: number): void;
}

const firstEstimate = 56;

/** Heights of the rows outside the page: remembered ones, and the average for those never drawn. */
export class RowHeights {
  above = 0;
  below = 0;
  private rows: readonly number[] = [];
  private window: RowWindow = { begin: 0, end: 0 };
  private measuredRows = 0;
  private measuredHeight = 0;

  constructor(private readonly store: RowHeightStore) {}

  estimate = (index: number): number => {
    const row = this.rows[index];
    const known = row === undefined ? 0 : this.store.get(row);
    return known ?? (this.measuredRows > 0 ? this.measuredHeight / this.measuredRows : firstEstimate);
  };

  sum(from: number, to: number): number {
    if (from > to) return -this.sum(to, from);
    let height = 0;
    for (let index = from; index < to; index += 1) height += this.estimate(index);
    return height;
  }

  remember(window: RowWindow, heights: readonly number[]) {
    for (const [offset, height] of heights.entries()) {
      const row = this.rows[window.begin + offset];
      if (row === undefined) continue;
      if (this.store.get(row) === undefined) {
        this.measuredRows += 1;
        this.measuredHeight += height;
      }
      this.store.set(row, height);
    }
  }

  /** Counts only the rows that came or that the window moved over, however long the list is. */
  follow(rows: readonly number[], window: RowWindow) {
    const previous = this.rows;
    this.rows = rows;
    const added = rows === previous ? 0 : getRowsAddedAbove(previous, rows);
    if (added === undefined) {
      this.above = this.sum(0, window.begin);
      this.below = this.sum(window.end, rows.length);
    } else {
      this.above += this.sum(0, added) + this.sum(this.window.begin + added, window.begin);
      this.below += this.sum(previous.length + added, rows.length) + this.sum(window.end, this.window.end + added);
    }
    this.window = window;
    // Estimates change between the moment they are added and taken away.
    if (window.begin === 0) this.above = 0;
    if (window.end === rows.length) this.below = 0;
  }
}

/** Nothing when the lists differ by more than rows at their ends. */
function getRowsAddedAbove(previous: readonly number[], rows: readonly number[]): number | undefined {
  const [first] = previous;
  if (first === undefined) return undefined;
  const added = rows.indexOf(first);
  return added >= 0 && rows[added + previous.length - 1] === previous.at(-1) ? added : undefined;
}
