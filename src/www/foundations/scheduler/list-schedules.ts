/*
 * Runs a function over a list as separately queued tasks and gathers the outcome in a promise. The
 * map plans one task an item and counts down as results arrive; forEach goes the same way and
 * drops the results. A schedule serves one list, since completing detaches it and a detached one
 * throws.
 */
import { Schedule, type ScheduleLinks } from "./scheduler.ts";

export const isPromiseLike = (value: unknown): value is PromiseLike<unknown> =>
  typeof value === "object" && value !== null && typeof (value as { then?: unknown }).then === "function";

/** One task an item, so that a long list leaves the page room between its items. */
export class MapSchedule extends Schedule {
  static readonly provider = () => (links: ScheduleLinks) => new MapSchedule(links);

  map<T, R>(items: readonly T[], run: (item: T, index: number) => R | PromiseLike<R>): Promise<R[]> {
    if (!this.isAttached) throw new Error("Scheduler is not initialized properly");
    const results: R[] = new Array(items.length);
    let left = items.length;
    // Without items no task would ever reach finish, so the promise is resolved here.
    if (left === 0) {
      this.complete();
      return Promise.resolve(results);
    }
    return new Promise((resolve, reject) => {
      const finish = (result: R, index: number) => {
        // Promises may settle in any order; the index keeps each result at its item's place.
        results[index] = result;
        left -= 1;
        if (left > 0) return;
        this.complete();
        resolve(results);
      };
      for (const [index, item] of items.entries()) {
        this.plan(
          () => run(item, index),
          result => {
            if (isPromiseLike(result)) result.then(value => finish(value as R, index), reject);
            else finish(result as R, index);
          },
          error => {
            // Completing marks the tasks still queued as canceled, so a throw stops the rest of
            // the list.
            this.complete();
            reject(error);
          },
        );
      }
    });
  }
}

export class ForEachSchedule extends MapSchedule {
  static override readonly provider = () => (links: ScheduleLinks) => new ForEachSchedule(links);

  async forEach<T>(items: readonly T[], run: (item: T, index: number) => unknown): Promise<void> {
    await this.map(items, run);
  }
}
