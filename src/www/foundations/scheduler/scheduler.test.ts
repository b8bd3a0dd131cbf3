/*
 * Tests the task scheduler through its public calls, with a fake synchronisation source and a log
 * collected in an array. Timers are faked, but the message channel and the clock that slice the
 * work are real, so time has to move in both: pass advances the fake timers and then gives the
 * event loop real turns. One scheduler serves all the tests, and the log and the source are reset
 * before each.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Signal } from "#shared/signal/signal.ts";
import { setSynchronisationSource } from "#www/foundations/connection/synchronisation-state.ts";
import { TaskScheduler } from "./task-scheduler.ts";

const synchronisation = {
  isSynchronized: false,
  isThreadsSynchronized: false,
  onStateChanged: new Signal<string>(),
  onThreadsStateChanged: new Signal<string>(),
};
const log: string[] = [];
/**
 * The values are joined to the format and not put into it, hence "scheduled %d 100" below.
 */
const scheduler = new TaskScheduler((format, ...values) => void log.push([format, ...values].join(" ")));

beforeEach(() => {
  // Only these two are faked; setImmediate and performance.now must stay real for turn and for the
  // busy loop.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  log.length = 0;
  synchronisation.isSynchronized = false;
  setSynchronisationSource(synchronisation);
});
afterEach(() => {
  setSynchronisationSource(undefined);
  vi.useRealTimers();
});

/**
 * A due timer only queues the action, which then runs on a message; these turns let that message
 * arrive.
 */
const turn = () => new Promise<void>(resolve => setImmediate(() => setImmediate(resolve)));
const pass = async (ms: number) => {
  await vi.advanceTimersByTimeAsync(ms);
  await turn();
};
const setSynchronized = (value: boolean) => {
  synchronisation.isSynchronized = value;
  synchronisation.onStateChanged.dispatch("changed");
};

test("a job waits for its condition, and then for its whole delay", async () => {
  const action = vi.fn();
  scheduler.run(action, { timeout: 100 }, scheduler.hooks.synchronizedHookProvider());
  await pass(1000);
  setSynchronized(true);
  // The second dispatch changes nothing and must not log another "resumed" or restart the delay.
  setSynchronized(true);
  // The 1000 ms spent paused do not count: the full 100 ms start at the resume, so 99 are too few.
  await pass(99);
  expect(action).not.toHaveBeenCalled();
  await pass(1);
  expect(action).toHaveBeenCalledOnce();
  expect(log).toEqual(["scheduled %d 100", "paused [not synchronized]", "resumed", "completed"]);
});

test("a repeated job ends when it is cancelled, and offline ones never begin", async () => {
  const action = vi.fn(async () => {});
  const delays = vi.fn((repeats: number) => repeats * 10);
  const job = scheduler.repeatable(action, { timeout: delays });
  await pass(10);
  await pass(20);
  expect(action).toHaveBeenCalledTimes(2);
  job.cancel();
  await pass(1000);
  expect(action).toHaveBeenCalledTimes(2);
  // The delays are 10, 20 and 30 ms. The third was already asked for when the second run settled,
  // before the cancel.
  expect(delays.mock.calls).toEqual([[1], [2], [3]]);
  const offline = vi.fn();
  scheduler.run(offline, { timeout: 0 }, scheduler.hooks.cancelInOffline);
  await pass(10);
  expect(offline).not.toHaveBeenCalled();
  expect(log.at(-1)).toBe("canceled");
});

test("long lists leave the page room between slices, and keep their order", async () => {
  const slices = vi.spyOn(scheduler.scheduler, "execute");
  const busy = (item: number) => {
    // Each item blocks for at least 3 ms, so two of them pass the 5 ms limit and six items need
    // three slices or more.
    const end = performance.now() + 3;
    while (performance.now() < end);
    return Promise.resolve(item * 2);
  };
  expect(await scheduler.asyncMap([1, 2, 3, 4, 5, 6], busy)).toEqual([2, 4, 6, 8, 10, 12]);
  expect(slices.mock.calls.length).toBeGreaterThan(1);
  await expect(scheduler.asyncForEach([1], () => Promise.reject("broken"))).rejects.toBe("broken");
  expect(await scheduler.asyncMap([], busy)).toEqual([]);
});
