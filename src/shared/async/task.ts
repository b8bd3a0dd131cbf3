import { generateUuid } from "#shared/random/random-id.ts";
import { type CancelToken, type cancelSymbol, createCancelTokenSource, isCanceled } from "./cancellation.ts";

/** Markers that live among a task's tags and never equal a tag that a caller chose. */
export const TaskState = {
  ENQUEUED: Symbol("enqueued"),
  ACTIVE: Symbol("active"),
  DONE: Symbol("done"),
} as const;

export type TaskTag = string | symbol;

export interface TaskOptions {
  tag?: string;
  tags?: readonly string[];
  id?: string;
  onCancel?: (reason: unknown) => void;
  onError?: (error: unknown) => void;
}

export interface QueuedTask {
  readonly id: string;
  readonly tags: Set<TaskTag>;
  run(done: () => void): void;
  cancel(reason?: unknown): void;
  replaceTag(from: TaskTag, to: TaskTag): void;
}

abstract class BaseTask implements QueuedTask {
  readonly id: string;
  readonly tags: Set<TaskTag>;
  protected readonly onError: TaskOptions["onError"];
  readonly #onCancel: TaskOptions["onCancel"];

  constructor({ tag = "default", tags = [], id = generateUuid(), onCancel, onError }: TaskOptions = {}) {
    this.id = id;
    this.tags = new Set<TaskTag>([TaskState.ENQUEUED, tag, ...tags]);
    this.#onCancel = onCancel;
    this.onError = onError;
  }

  abstract run(done: () => void): void;

  get isDone(): boolean {
    return this.tags.has(TaskState.DONE);
  }

  cancel(reason?: unknown): void {
    if (this.isDone) return;
    this.tags.delete(TaskState.ENQUEUED);
    this.replaceTag(TaskState.ACTIVE, TaskState.DONE);
    try {
      this.#onCancel?.(reason);
    } catch {
      // A failing clean-up must not keep other tasks from being cancelled.
    }
  }

  replaceTag(from: TaskTag, to: TaskTag): void {
    this.tags.delete(from);
    this.tags.add(to);
  }
}

/** Runs one function; the queue goes on as soon as it returns. */
export class Task extends BaseTask {
  readonly #task: () => void;

  constructor(task: () => void, options?: TaskOptions) {
    super(options);
    this.#task = task;
  }

  run(done: () => void): void {
    try {
      this.#task();
    } catch (error) {
      this.onError?.(error);
    } finally {
      done();
    }
  }
}

/** Keeps the queue waiting until its promise settles or it is cancelled. */
export class AsyncTask<T = unknown> extends BaseTask {
  readonly #task: (token: CancelToken) => T | PromiseLike<T>;
  readonly #callback: ((value: T | typeof cancelSymbol) => void) | undefined;
  readonly #errback: ((error: unknown) => void) | undefined;
  readonly #cancelTokenSource = createCancelTokenSource();

  constructor(
    task: (token: CancelToken) => T | PromiseLike<T>,
    options?: TaskOptions,
    callback?: (value: T | typeof cancelSymbol) => void,
    errback?: (error: unknown) => void,
  ) {
    super(options);
    this.#task = task;
    this.#callback = callback;
    this.#errback = errback;
  }

  run(done: () => void): void {
    const { token } = this.#cancelTokenSource;
    const work = Promise.resolve().then(() => this.#task(token));
    Promise.race([work, token])
      .then(value => this.#callback?.(value))
      .catch(error => {
        if (!isCanceled(error)) this.onError?.(error);
        this.#errback?.(error);
      })
      .finally(done);
  }

  override cancel(reason?: unknown): void {
    this.#cancelTokenSource.cancel(reason);
    super.cancel(reason);
  }
}
