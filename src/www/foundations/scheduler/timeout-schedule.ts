/*
 * Carries out a single delayed run that can be paused, resumed and cancelled. Init announces the
 * run to its hook and then starts the timer; when the timer fires, the action is queued on the
 * scheduler, and its end completes the run. The token links the runs of a job: cancelling it
 * cancels the run that listens, and cancelling a run cancels the token.
 */
import { Signal } from "#shared/signal/signal.ts";
import { Schedule, type ScheduleLinks } from "./scheduler.ts";

export class SchedulerCancelToken {
  isCancelled = false;
  readonly onCancel = new Signal();

  cancel(): void {
    if (this.isCancelled) return;
    // Set before the dispatch, so that a listener that cancels again returns at once.
    this.isCancelled = true;
    this.onCancel.dispatch();
  }
}

/** Follows one run of a job, and may hold it up. */
export interface ScheduleHook {
  onScheduled(): void;
  onCompleted(canceled: boolean): void;
  onPaused?(reason: string | undefined): void;
  onResumed?(): void;
}

export type HookProvider = (schedule: TimeoutSchedule) => ScheduleHook;

export interface TimeoutScheduleOptions {
  action: () => unknown;
  timeout: number;
  hook: HookProvider;
  cancelToken: SchedulerCancelToken;
}

/** One run of a job after a delay. While any condition holds it paused, the delay does not run. */
export class TimeoutSchedule extends Schedule {
  static readonly provider = (options: TimeoutScheduleOptions) => (links: ScheduleLinks) =>
    new TimeoutSchedule(links, options);

  isComplete = false;
  readonly timeout: number;
  readonly #action: () => unknown;
  readonly #cancelToken: SchedulerCancelToken;
  /**
   * The names of the conditions that now hold the run up; it goes on when the last is gone.
   */
  readonly #semaphores = new Set<string>();
  #hook: ScheduleHook | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(links: ScheduleLinks, { action, timeout, hook, cancelToken }: TimeoutScheduleOptions) {
    super(links);
    this.#action = action;
    this.timeout = timeout;
    this.#cancelToken = cancelToken;
    // Comes after the timeout is set, because a provider may read it from the schedule.
    this.#hook = hook(this);
  }

  get isPaused(): boolean {
    return this.#semaphores.size > 0;
  }

  override init(): void {
    if (this.#cancelToken.isCancelled) {
      this.cancel();
      return;
    }
    this.#cancelToken.onCancel.addListener(this.#handleCancel);
    this.#hook?.onScheduled();
    // The hook may have paused or cancelled the run just now; #execute checks for both.
    this.#execute();
  }

  pause(semaphore: string, reason?: string): void {
    this.#semaphores.add(semaphore);
    clearTimeout(this.#timer);
    this.#hook?.onPaused?.(reason);
  }

  /** The delay starts again from its full length, or at once. */
  resume(semaphore: string, immediately = false): void {
    this.#semaphores.delete(semaphore);
    // With two conditions pausing, the first to resume changes nothing yet.
    if (this.isPaused) return;
    this.#hook?.onResumed?.();
    this.#execute(immediately);
  }

  override cancel(): void {
    if (this.isComplete) return;
    this.isCanceled = true;
    // Removed first, so that cancelling the token does not call back into this method.
    this.#cancelToken.onCancel.removeListener(this.#handleCancel);
    this.#cancelToken.cancel();
    this.complete(true);
  }

  override complete(canceled = false): void {
    if (this.isComplete) return;
    // Set before the rest, so that a hook or a late finish cannot complete the run twice.
    this.isComplete = true;
    this.#cancelToken.onCancel.removeListener(this.#handleCancel);
    clearTimeout(this.#timer);
    super.complete();
    this.#hook?.onCompleted(canceled);
    this.#hook = undefined;
  }

  readonly #handleCancel = (): void => this.cancel();

  #execute(immediately = false): void {
    if (this.isComplete || this.isPaused) return;
    clearTimeout(this.#timer);
    // Called as soon as the action returns or throws; a promise it returns is not awaited.
    const finish = () => this.complete();
    this.#timer = setTimeout(
      () => {
        if (this.isAttached) this.plan(this.#action, finish, finish);
        else this.complete(true);
      },
      immediately ? 0 : this.timeout,
    );
  }
}
