/*
 * Drives retry, retryUntilTimeout and PeriodicSubscription through a fake connection and fake
 * timers. setOpen changes the connection and tells its listeners, which is how the tests cut and
 * restore it, and each test starts with it open. Two values stand for failures worth another
 * attempt: lost, which the connection recognises as its own error, and overload, which asks to be
 * retried.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { cancelSymbol } from "#shared/async/cancellation.ts";
import { Signal } from "#shared/signal/signal.ts";
import { setConnectionSource, TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { PeriodicSubscription } from "./periodic-subscription.ts";
import { retry, retryUntilTimeout } from "./retry.ts";

const lost = new Error("connection lost");
const connection = {
  isReady: true,
  onStatusChanged: new Signal<TransportStatus>(),
  createConnectionError: () => lost,
  isConnectionError: (error: unknown) => error === lost,
};
const overload = { shouldRetry: () => true };

function setOpen(isOpen: boolean) {
  // Changed before the dispatch, because a listener such as tick reads isReady at once.
  connection.isReady = isOpen;
  connection.onStatusChanged.dispatch(isOpen ? TransportStatus.OPEN : TransportStatus.CLOSED);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Math, "random").mockReturnValue(0);
  connection.isReady = true;
  setConnectionSource(connection);
});
afterEach(() => {
  setConnectionSource(undefined);
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test("tries three times with growing pauses, and at once fails with what no retry mends", async () => {
  const failing = vi.fn().mockRejectedValue(overload);
  const result = retry(failing).catch(error => error);
  // The second attempt falls within these 2000 ms; the longer pause before the third ends within
  // 4000 more.
  await vi.advanceTimersByTimeAsync(2000);
  expect(failing).toHaveBeenCalledTimes(2);
  await vi.advanceTimersByTimeAsync(4000);
  expect(failing).toHaveBeenCalledTimes(3);
  expect(await result).toBe(overload);
  const refused = vi.fn().mockRejectedValue({ shouldRetry: () => false });
  await retry(refused).catch(() => {});
  expect(refused).toHaveBeenCalledOnce();
});

test("waits for the connection, and then counts a delay from its beginning", async () => {
  const request = vi.fn().mockRejectedValueOnce(lost).mockResolvedValue("answer");
  const result = retry(request, { delay: 500 });
  await vi.advanceTimersByTimeAsync(300);
  setOpen(false);
  await vi.advanceTimersByTimeAsync(60000);
  // The 300 ms that passed before the loss do not count: after the return the whole 500 are waited
  // again.
  setOpen(true);
  await vi.advanceTimersByTimeAsync(499);
  expect(request).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(request).toHaveBeenCalledOnce();
  // No time is advanced here, so the second attempt follows from the return of the connection
  // alone.
  setOpen(false);
  setOpen(true);
  expect(await result).toBe("answer");
});

test("ends when asked to: offline, cancelled or out of time", async () => {
  connection.isReady = false;
  const never = vi.fn();
  await expect(retry(never, { cancelInOffline: true })).rejects.toBe(cancelSymbol);
  await expect(retry(never, { rejectInOffline: true })).rejects.toBe(lost);
  await expect(retry(never, { cancelToken: Promise.resolve("enough") })).rejects.toBe("enough");
  expect(never).not.toHaveBeenCalled();
  connection.isReady = true;
  // Each attempt fails with overload, yet the end of the time shows as a cancel.
  const timedOut = retryUntilTimeout(() => Promise.reject(overload)).catch(error => error);
  await vi.advanceTimersByTimeAsync(60000);
  expect(await timedOut).toBe(cancelSymbol);
});

test("a subscription renews itself while connected and goes on with what was left", async () => {
  const subscription = new PeriodicSubscription({ timeout: 60000 });
  const ticks: string[] = [];
  // With plan taken out the reason is what remains, and a tick from the timer gives an empty text.
  subscription.onSubscribe.addListener(({ plan, ...reason }) => ticks.push(Object.keys(reason).join()));
  subscription.subscribe();
  await vi.advanceTimersByTimeAsync(60000);
  setOpen(false);
  await vi.advanceTimersByTimeAsync(120000);
  setOpen(true);
  // The timer stopped with the connection, so the 120000 ms offline add no tick.
  expect(ticks).toEqual(["onSubscribe", "", "onReconnect"]);
  await vi.advanceTimersByTimeAsync(20000);
  subscription.cancel();
  subscription.resume();
  // 20000 of the 60000 ms had gone since the reconnect, so the next tick is due after 40000.
  await vi.advanceTimersByTimeAsync(39999);
  expect(ticks).toHaveLength(3);
  await vi.advanceTimersByTimeAsync(1);
  expect(ticks).toHaveLength(4);
  subscription.cancel();
});
