import { type QueuedTask, TaskState, type TaskTag } from "./task.ts";

/** Exactly one of the three; of several, `tag` wins over `tags` and `tags` over `id`. */
export interface CancelFilter {
  tag?: TaskTag;
  tags?: readonly TaskTag[];
  id?: string;
}

function matches(task: QueuedTask, { tag, tags, id }: CancelFilter): boolean {
  if (tag !== undefined) return task.tags.has(tag);
  if (tags) return tags.every(each => task.tags.has(each));
  return task.id === id;
}

/** Runs tasks one at a time in the order they came. While locked, the next one waits. */
export class TaskQueue {
  #isLocked: boolean;
  #isExecuting = false;
  #isFrozen = false;
  #queue: QueuedTask[] = [];
  #currentTask: QueuedTask | undefined;

  constructor(isLocked = false) {
    this.#isLocked = isLocked;
  }

  get isLocked(): boolean {
    return this.#isLocked;
  }

  get currentTask(): QueuedTask | undefined {
    return this.#currentTask;
  }

  isEmpty(): boolean {
    return this.#queue.length === 0;
  }

  lock(): void {
    this.#isLocked = true;
  }

  unlock(): void {
    if (!this.#isLocked) return;
    this.#isLocked = false;
    this.#execute();
  }

  /** Refused (false) while a cancellation runs, so that no clean-up refills the queue being emptied. */
  push(task: QueuedTask, cancelFilter?: CancelFilter): boolean {
    if (this.#isFrozen) return false;
    if (cancelFilter) this.cancel(cancelFilter);
    this.#queue.push(task);
    this.#execute();
    return true;
  }

  cancel(filter?: CancelFilter, reason?: unknown): void {
    this.#cancelWhere(task => !filter || matches(task, filter), reason);
  }

  cancelAll(reason?: unknown): void {
    this.#cancelWhere(() => true, reason);
  }

  #cancelWhere(isMeant: (task: QueuedTask) => boolean, reason: unknown): void {
    this.#isFrozen = true;
    if (this.#currentTask && isMeant(this.#currentTask)) {
      this.#currentTask.cancel(reason);
      this.#currentTask = undefined;
    }
    const canceled = this.#queue.filter(isMeant);
    for (const task of canceled) task.cancel(reason);
    this.#queue = this.#queue.filter(task => !canceled.includes(task));
    this.#isFrozen = false;
  }

  #execute(): void {
    if (this.#isExecuting) return;
    this.#isExecuting = true;
    this.#runNext();
  }

  // A loop, not a recursion: thousands of synchronous tasks may have waited for the lock.
  #runNext(): void {
    while (!this.#isLocked) {
      const task = this.#queue.shift();
      if (!task) break;
      this.#currentTask = task;
      task.replaceTag(TaskState.ENQUEUED, TaskState.ACTIVE);
      if (!this.#runTask(task)) return;
    }
    this.#currentTask = undefined;
    this.#isExecuting = false;
  }

  /** True when the task was done before it returned; otherwise its end goes on with the queue. */
  #runTask(task: QueuedTask): boolean {
    let isDone = false;
    let hasReturned = false;
    const done = () => {
      if (isDone) return;
      isDone = true;
      task.replaceTag(TaskState.ACTIVE, TaskState.DONE);
      if (hasReturned) this.#runNext();
    };
    try {
      task.run(done);
    } catch (error) {
      hasReturned = true;
      if (isDone) this.#runNext();
      throw error;
    }
    hasReturned = true;
    return isDone;
  }
}
