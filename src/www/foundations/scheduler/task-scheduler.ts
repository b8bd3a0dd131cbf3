/*
 * Turns an action with a delay and hooks into a background job, and offers list work on the same
 * scheduler. Every run of a job is a new TimeoutSchedule, while the cancel token and the run state
 * are shared by all its runs. A further run is planned when the action calls repeat, and
 * repeatable makes that call itself once the promise has settled.
 */
import { createDebugLogger, type DebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { ForEachSchedule, MapSchedule } from "./list-schedules.ts";
import { scheduleHooks } from "./schedule-hooks.ts";
import { Scheduler } from "./scheduler.ts";
import { type HookProvider, SchedulerCancelToken, TimeoutSchedule } from "./timeout-schedule.ts";

export interface JobOptions {
  /** The delay before a run, or a function of the run's number. */
  timeout: number | ((repeats: number) => number);
  /** None when null. */
  log?: DebugLogger | null;
  /**
   * Jobs given the same token are cancelled together; without one, the job gets a token of its
   * own.
   */
  cancelToken?: SchedulerCancelToken;
}

export interface RunState {
  /** 1 for the first run. */
  readonly repeats: number;
  cancel(): void;
}

export interface Job {
  cancel(): void;
}

/** Background jobs that pause while what they need is not there. */
export class TaskScheduler {
  readonly scheduler = new Scheduler();
  readonly hooks = scheduleHooks;
  readonly #log: DebugLogger;

  constructor(log: DebugLogger) {
    this.#log = log;
  }

  asyncForEach<T>(items: readonly T[], run: (item: T, index: number) => unknown): Promise<void> {
    return this.scheduler.plan(ForEachSchedule.provider()).forEach(items, run);
  }

  asyncMap<T, R>(items: readonly T[], run: (item: T, index: number) => R | PromiseLike<R>): Promise<R[]> {
    return this.scheduler.plan(MapSchedule.provider()).map(items, run);
  }

  run(
    action: (state: RunState, repeat: () => void) => unknown,
    { timeout, log = this.#log, cancelToken = new SchedulerCancelToken() }: JobOptions,
    ...providers: HookProvider[]
  ): Job {
    const cancel = () => cancelToken.cancel();
    // This one object is handed to each run and changed by repeat, so an action that keeps it sees
    // later numbers too.
    const state = { repeats: 1, cancel };
    // Null turns logging off; undefined falls back to the scheduler's own log.
    const logger = log ? [this.hooks.loggerHookProvider(log)] : [];
    const hook = this.hooks.combine(...logger, ...providers);
    const planRun = () => {
      // Asked anew for each run: with repeats * 10, the first waits 10 ms and the second 20.
      const delay = typeof timeout === "function" ? timeout(state.repeats) : timeout;
      const runAction = () => action(state, repeat);
      this.scheduler.plan(TimeoutSchedule.provider({ action: runAction, timeout: delay, hook, cancelToken }));
    };
    const repeat = () => {
      // A cancel may come while the action is still at work, when no timer is left to stop; this
      // check ends the job then.
      if (cancelToken.isCancelled) return;
      state.repeats += 1;
      planRun();
    };
    planRun();
    return { cancel };
  }

  /** Runs once; the action may ask for another run. */
  delayed(
    action: (state: RunState & { repeat: () => void }) => unknown,
    options: JobOptions,
    ...providers: HookProvider[]
  ): Job {
    // The spread copies the state, so here repeats stays the number of this run.
    return this.run((state, repeat) => action({ ...state, repeat }), options, ...providers);
  }

  /** Runs again, after its delay, whenever the promise of the action has settled. */
  repeatable(action: (state: RunState) => Promise<unknown>, options: JobOptions, ...providers: HookProvider[]): Job {
    // A rejection leads to the next run just as a success does.
    return this.run((state, repeat) => void action(state).then(repeat, repeat), options, ...providers);
  }
}

export const taskScheduler = new TaskScheduler(createDebugLogger("scheduler:task"));
