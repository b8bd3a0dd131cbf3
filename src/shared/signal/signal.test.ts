/*
 * Tests of the signal classes and helpers, mostly of what happens when listeners change during a
 * call. `Signal` walks its live map, so changes show at once, while `NamedEventEmitter` walks the
 * array it had when the emit began. The expected call counts pin down this difference.
 */
import { afterEach, expect, test, vi } from "vitest";
import { KeyedSignal } from "./keyed-signal.ts";
import { NamedEventEmitter } from "./named-event-emitter.ts";
import { Signal } from "./signal.ts";
import { race, waitForSignal } from "./signal-utils.ts";

/**
 * The handler is static and so shared by all signals; it is put back after each test, lest one
 * test's collector receive the errors of the next.
 */
const ignoreErrors = Signal.errorHandler;
afterEach(() => {
  Signal.errorHandler = ignoreErrors;
});

test("changes made inside a dispatch take effect at once", () => {
  const signal = new Signal<number>();
  const calls: string[] = [];
  const removed = () => calls.push("removed");
  signal.addListener(() => {
    calls.push("first");
    signal.removeListener(removed);
    // The map's iteration also reaches entries added while it runs, so this listener is called in
    // the same dispatch.
    signal.addListener(() => calls.push("added"));
  });
  signal.addListener(removed);
  signal.dispatch(1);
  expect(calls).toEqual(["first", "added"]);
});

test("a listener for one time goes whatever its call did, and others still run", () => {
  const signal = new Signal();
  const errors: unknown[] = [];
  Signal.errorHandler = error => errors.push(error);
  const stop = vi.fn(() => ({ stopPropagation: true }));
  const fail = vi.fn(() => {
    throw new Error("listener");
  });
  const last = vi.fn();
  expect(signal.addListener(fail, { once: true })).toBe(true);
  // Refused because the function is already registered. The first registration keeps its `once`,
  // which is why `fail` runs a single time.
  expect(signal.addListener(fail)).toBe(false);
  signal.addListener(stop, { once: true });
  signal.addListener(last);
  signal.dispatch();
  // `fail` throws, yet `stop` still runs; `stop` then ends the dispatch before `last`. Both are
  // gone by the second dispatch, which reaches `last` alone.
  expect([fail, stop, last].map(each => each.mock.calls.length)).toEqual([1, 1, 0]);
  signal.dispatch();
  expect([fail, stop, last].map(each => each.mock.calls.length)).toEqual([1, 1, 1]);
  expect(errors).toEqual([new Error("listener")]);
});

test("the first of several signals wins the race, once", async () => {
  const [first, second] = [new Signal<string>(), new Signal<number>()];
  const [onFirst, onSecond] = [vi.fn(), vi.fn()];
  race([first, onFirst], [second, onSecond]);
  // Registered on the same signal as the race, to show that the race removes its own listeners and
  // leaves others in place.
  const waited = waitForSignal(second);
  second.dispatch(7);
  first.dispatch("late");
  expect(onSecond.mock.calls).toEqual([[7]]);
  expect(onFirst).not.toHaveBeenCalled();
  expect([first.hasListeners(), second.hasListeners(), await waited]).toEqual([false, false, 7]);
});

test("a key holds one listener", () => {
  const signal = new KeyedSignal<string, number>();
  const [first, second] = [vi.fn(), vi.fn()];
  signal.addListener("a", first);
  signal.addListener("a", second);
  signal.addListener("b", second);
  // The same function stays under "b". `KeyedSignal` wraps it anew for each key; otherwise
  // `Signal` would refuse it as a duplicate and this removal would silence both keys.
  signal.removeListener("a");
  signal.dispatch(1);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
});

test("an emit reaches those who listened when it began", () => {
  const emitter = new NamedEventEmitter<{ moved: [number, string] }>();
  const late = vi.fn();
  const listener = vi.fn(() => {
    // Removes both registrations of `listener`, but the running emit still holds the old array and
    // calls it a second time.
    emitter.removeListener("moved", listener);
    emitter.addListener("moved", late);
  });
  emitter.addListener("moved", listener);
  emitter.addListener("moved", listener);
  emitter.emit("moved", 1, "a");
  expect([listener.mock.calls.length, late.mock.calls.length]).toEqual([2, 0]);
  emitter.emit("moved", 2, "b");
  // `late` was added once in each of the two calls, so it runs twice now; the last call's
  // arguments are checked, not the count.
  expect([listener.mock.calls.length, late.mock.lastCall]).toEqual([2, [2, "b"]]);
});
