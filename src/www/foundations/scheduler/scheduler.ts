/*
 * Queues small tasks and runs them in short slices, each in a turn of its own. A schedule gets
 * links to the queue, plans its tasks through them and keeps the entries, so that it can mark them
 * canceled later. The first push starts a slice, and slices follow one another until the queue is
 * empty.
 */
import { MacrotaskRunner } from "./macrotask-runner.ts";

const maxSlice = 5;

interface QueueEntry {
  run(): void;
  canceled: boolean;
}

type Push = <T>(task: () => T, onCompleted: (result: T) => void, onError: (error: unknown) => void) => QueueEntry;

export interface ScheduleLinks {
  plan: Push;
  complete: (schedule: Schedule) => void;
}

/** Something that the scheduler carries out in one or several tasks. */
export class Schedule {
  isCanceled = false;
  #links: ScheduleLinks | undefined;
  #queued: QueueEntry[] = [];

  constructor(links: ScheduleLinks) {
    this.#links = links;
  }

  init(): void {}

  get isAttached(): boolean {
    return this.#links !== undefined;
  }

  /**
   * After cleanup the links are gone and planning does nothing; check isAttached first where that
   * matters.
   */
  plan<T>(task: () => T, onCompleted: (result: T) => void, onError: (error: unknown) => void): void {
    const entry = this.#links?.plan(task, onCompleted, onError);
    if (entry) this.#queued.push(entry);
  }

  cancel(): void {
    this.isCanceled = true;
    this.cleanup();
  }

  complete(): void {
    this.#links?.complete(this);
    this.cleanup();
  }

  cleanup(): void {
    // The queue is shared, so entries are marked and not taken out; the slice skips them when
    // their turn comes.
    for (const entry of this.#queued) entry.canceled = true;
    this.#queued = [];
    this.#links = undefined;
  }
}

/** Runs small tasks in slices of 5 ms, so that no background work holds up the page. */
export class Scheduler {
  readonly #runner = new MacrotaskRunner();
  readonly #scheduled = new Set<Schedule>();
  #queue: QueueEntry[] = [];
  #isLocked = false;
  #isFrozen = false;

  plan<S extends Schedule>(provider: (links: ScheduleLinks) => S): S {
    const schedule = provider({ plan: this.push, complete: done => this.#scheduled.delete(done) });
    this.#scheduled.add(schedule);
    // Init may already complete the schedule. It must be in the set by then, or it would be added
    // after its removal and stay.
    schedule.init();
    return schedule;
  }

  readonly push: Push = (task, onCompleted, onError) => {
    if (this.#isFrozen) throw new Error("Scheduler: queue freezed");
    const entry: QueueEntry = {
      canceled: false,
      run() {
        try {
          // An error thrown by onCompleted reaches onError as well.
          onCompleted(task());
        } catch (error) {
          onError(error);
        }
      },
    };
    this.#queue.push(entry);
    // While locked, a slice is due or running and will take up the new entry.
    if (!this.#isLocked) this.execute();
    return entry;
  };

  execute(): void {
    this.#isLocked = true;
    this.#runner.run(() => this.#runSlice());
  }

  cancel(): void {
    // A schedule that tries to plan more while being cancelled gets an error, which the catch
    // below swallows.
    this.#isFrozen = true;
    for (const schedule of this.#scheduled) {
      try {
        schedule.cancel();
      } catch {
        // The others are cancelled all the same.
      }
    }
    this.#queue = [];
    this.#scheduled.clear();
    this.#isFrozen = false;
  }

  #runSlice(): void {
    const start = performance.now();
    // The time is checked after an entry, so every slice takes at least one, and a long task can
    // overrun the limit.
    do {
      const entry = this.#queue.shift();
      if (entry && !entry.canceled) entry.run();
    } while (this.#queue.length > 0 && performance.now() - start <= maxSlice);
    if (this.#queue.length > 0) this.execute();
    else this.#isLocked = false;
  }
}
