/*
 * Covers the queue, the request correlator and the cancellation helpers. Fake timers stand in for
 * real ones throughout, so a time-out of ten seconds passes only when a test advances the clock.
 * Most expectations look at order: which task, answer or cancel comes first, and what is ignored
 * afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { RequestTimeoutError } from "#shared/errors/transport-error.ts";
import { cancelSymbol, createCancelTokenSource, makeCancelable, raceWithToken, takeLatest } from "./cancellation.ts";
import { RequestCorrelator } from "./request-correlator.ts";
import { AsyncTask, Task, TaskState } from "./task.ts";
import { TaskQueue } from "./task-queue.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Stands for work that never ends by itself, so only a cancel can settle what waits for it.
 */
const pending = () => new Promise<never>(() => {});

test("a locked queue holds its tasks, thousands of them, and runs them in order", () => {
  const queue = new TaskQueue(true);
  const order: number[] = [];
  // With this many tasks, a queue that started each one from within the one before would overflow
  // the stack.
  for (let i = 0; i < 20000; i++) queue.push(new Task(() => order.push(i)));
  expect(order).toEqual([]);
  queue.unlock();
  expect(order).toHaveLength(20000);
  expect(order.slice(0, 3)).toEqual([0, 1, 2]);
  queue.push(new Task(() => order.push(-1)));
  expect(order.at(-1)).toBe(-1);
});

test("a failing task does not stop the queue, even when its error handler fails too", () => {
  const queue = new TaskQueue(true);
  const last = vi.fn();
  const fail = () => {
    throw new Error("task");
  };
  queue.push(new Task(fail));
  queue.push(new Task(fail, { onError: fail }));
  queue.push(new Task(last));
  // The queue runs the remaining tasks before it throws the error on, so `last` has already been
  // called when unlock() throws.
  expect(() => queue.unlock()).toThrow("task");
  expect(last).toHaveBeenCalledOnce();
  expect(queue.currentTask).toBeUndefined();
});

test("cancels by tags, refuses pushes meanwhile, and waits for the running task to end", async () => {
  const queue = new TaskQueue();
  const log: string[] = [];
  // The push happens inside a running cancel, so it returns false, and that false becomes part of
  // the log entry.
  const onCancel = (reason: unknown) => log.push(`cancel ${reason} ${queue.push(new Task(() => log.push("refused")))}`);
  const running = new AsyncTask(pending, { tag: "device", onCancel }, value => log.push(String(value)));
  queue.push(running);
  queue.push(new Task(() => log.push("waiting"), { tag: "device", onCancel }));
  queue.push(new Task(() => log.push("next")));
  // A task must carry every tag of the list. The running one has already exchanged ENQUEUED for
  // ACTIVE, so only the waiting one is cancelled.
  queue.cancel({ tags: ["device", TaskState.ENQUEUED] }, "old");
  expect(log).toEqual(["cancel old false"]);
  // `tag` wins over `id`, so the id is not compared at all.
  queue.cancel({ tag: "device", id: "ignored" }, "all");
  await vi.runAllTimersAsync();
  expect(log).toEqual(["cancel old false", "cancel all false", "Symbol(cancel)", "next"]);
});

test("a rejected asynchronous task reports and lets the next one start", async () => {
  const queue = new TaskQueue();
  const [onError, errback, next] = [vi.fn(), vi.fn(), vi.fn()];
  queue.push(new AsyncTask(() => Promise.reject(cancelSymbol), { onError }, undefined, errback));
  queue.push(new AsyncTask(() => Promise.reject("broken"), { onError }, undefined, errback));
  queue.push(new Task(next));
  await vi.runAllTimersAsync();
  expect(onError.mock.calls).toEqual([["broken"]]);
  // A cancellation reaches the task's own errback but not onError, which hears of real failures
  // only.
  expect(errback.mock.calls).toEqual([[cancelSymbol], ["broken"]]);
  expect(next).toHaveBeenCalledOnce();
});

test("matches answers by id, fails the late and the dropped ones", async () => {
  const correlator = new RequestCorrelator<number, string>();
  // The three requests use their sequence numbers 1, 2 and 3 as ids; this one gets no answer and
  // runs into the default time-out.
  const timedOut = correlator.request(seqNo => seqNo).catch(error => error);
  const answered = correlator.request(seqNo => seqNo);
  const endless = correlator.request(seqNo => seqNo, 0).catch(error => error);
  expect(correlator.result(2, undefined, "answer")).toBe(true);
  // The first answer removed the awaiter, so the second finds none.
  expect(correlator.result(2, undefined, "again")).toBe(false);
  await vi.advanceTimersByTimeAsync(10000);
  expect(await timedOut).toBeInstanceOf(RequestTimeoutError);
  expect(await timedOut).toMatchObject({ data: { timeout: 10000, id: 1 } });
  expect(await answered).toBe("answer");
  correlator.drop("closed");
  expect(await endless).toBe("closed");
  const refuse = () => {
    throw new Error("not open");
  };
  await expect(correlator.request(refuse)).rejects.toThrow("not open");
  // drop() set the numbering back to 1, and the refused request used up no number because its
  // build function threw.
  expect(correlator.event(seqNo => seqNo)).toBe(1);
});

test("finished work beats a late cancel", async () => {
  const source = createCancelTokenSource();
  source.cancel("why");
  // Both promises are already settled here; the work wins because it stands before the token in
  // the race.
  expect(await raceWithToken(source.token, Promise.resolve("done"))).toBe("done");
  await expect(raceWithToken(source.token, pending())).rejects.toBe(cancelSymbol);
  expect(source.token).toMatchObject({ canceled: true, reason: "why" });
  expect(() => source.token.assertNotCanceled()).toThrow();
});

test("a cancelable promise runs its hooks once, and only while pending", async () => {
  const hooks = { onBeforeCancel: vi.fn(), onAfterCancel: vi.fn() };
  const finished = makeCancelable(Promise.resolve(1), hooks);
  expect(await finished).toBe(1);
  finished.cancel();
  expect(hooks.onBeforeCancel).not.toHaveBeenCalled();
  const waiting = makeCancelable(pending(), hooks);
  waiting.cancel("a");
  waiting.cancel("b");
  await expect(waiting).rejects.toBe(cancelSymbol);
  // The second cancel finds the source already cancelled and returns before the hooks, so only "a"
  // is seen.
  expect(hooks.onAfterCancel.mock.calls).toEqual([["a"]]);
});

test("only the latest call counts", async () => {
  // Call 1 never settles by itself; it ends only because call 2 cancels it.
  const latest = takeLatest((value: number) => (value === 1 ? pending() : Promise.resolve(value)));
  const first = latest(1).catch(error => error);
  expect([await latest(2), await first]).toEqual([2, cancelSymbol]);
});
