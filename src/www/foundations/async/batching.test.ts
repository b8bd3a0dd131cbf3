/*
 * Checks the batcher and the loader on fake timers, so that a debounce of 300 ms or a hold of 5000
 * ms passes exactly when a test says so. makeBatcher keeps each batch the resolver receives
 * together with a function that answers it, which lets a test hold a batch in flight while more
 * keys queue up behind it. The last test puts BatchedItemLoader on top, with a mocked adapter and
 * a connection that is ready.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { cancelSymbol, createCancelTokenSource } from "#shared/async/cancellation.ts";
import { RateLimitError } from "#shared/errors/transport-error.ts";
import { Signal } from "#shared/signal/signal.ts";
import { setConnectionSource } from "#www/foundations/connection/connection-state.ts";
import { BatchedItemLoader } from "./batched-item-loader.ts";
import { type BatchEntry, RequestBatcher } from "./request-batcher.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function makeBatcher(maxParallelRequests = 1) {
  const batches: { keys: number[]; answer: (error?: unknown) => void }[] = [];
  const batcher = new RequestBatcher<number, string, string>({
    executionTimeout: 300,
    maxValuesPerRequest: 3,
    ignoreDebounceParams: { timeout: 2000, dispersion: 0 },
    parallelBatchedRequestsParams: { maxParallelRequests },
    resolver: (entries: BatchEntry<number, string>[]) =>
      new Promise((resolve, reject) => {
        const answer = (error?: unknown) =>
          error ? reject(error) : resolve(entries.map(({ key, params }) => [key, params.toUpperCase()] as const));
        batches.push({ keys: entries.map(({ key }) => key), answer });
      }),
  });
  return { batcher, batches };
}

test("collects for a moment, sends a full batch at once, the latest keys first", async () => {
  const { batcher, batches } = makeBatcher();
  // Both ask for key 1 and share one entry, so the batch holds the key once and both get its
  // answer.
  const [first, again] = [batcher.request(1, "a"), batcher.request(1, "a")];
  await vi.advanceTimersByTimeAsync(299);
  expect(batches).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(batches.map(({ keys }) => keys)).toEqual([[1]]);
  // The single slot is taken by the first batch, so these wait: 5, 4, 3, 2 from the front, and 2,
  // 5, 4, 3 after the lift. A batch takes three, which leaves 3 behind.
  for (const key of [2, 3, 4, 5]) batcher.request(key, "b").catch(() => {});
  batcher.liftPriority(2);
  batches[0]?.answer();
  expect(await Promise.all([first, again])).toEqual(["A", "A"]);
  await vi.advanceTimersByTimeAsync(0);
  expect(batches[1]?.keys).toEqual([2, 5, 4]);
});

test("drops what was withdrawn or asked for too long ago", async () => {
  const { batcher, batches } = makeBatcher();
  // While this hold lasts even a full batch is not sent.
  batcher.setRequestAfter(5000);
  const source = createCancelTokenSource();
  const withdrawn = batcher.request(1, "a", source).catch(error => error);
  const oldest = batcher.request(2, "a").catch(error => error);
  source.cancel();
  expect(await withdrawn).toBe(cancelSymbol);
  // These are 300 keys, and key 2 makes 301, one over the limit of the queue, so the oldest is
  // dropped.
  for (let key = 3; key <= 302; key++) batcher.request(key, "b").catch(() => {});
  expect(await oldest).toBeInstanceOf(RateLimitError);
  expect(batches).toEqual([]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(batches[0]?.keys).toEqual([302, 301, 300]);
});

test("loads what is looked at, and tells the failure of one item", async () => {
  setConnectionSource({
    isReady: true,
    onStatusChanged: new Signal(),
    createConnectionError: () => new Error(),
    isConnectionError: () => false,
  });
  const adapter = {
    isEnabled: () => true,
    needLoadItem: (key: string) => key !== "known",
    fetchBatch: vi.fn(async (keys: string[]) => ({
      ids: keys.filter(key => key !== "broken"),
      errors: new Map(keys.filter(key => key === "broken").map(key => [key, "failure"])),
    })),
    onBatchLoaded: vi.fn(),
    onError: vi.fn(),
  };
  const loader = new BatchedItemLoader(adapter);
  for (const key of ["a", "known", "broken", "left"]) loader.subscribe(key);
  loader.cancel("left");
  await vi.advanceTimersByTimeAsync(300);
  // The known key needs no loading and the left one was cancelled, so two remain, the later one
  // first.
  expect(adapter.fetchBatch.mock.calls).toEqual([[["broken", "a"]]]);
  expect(adapter.onBatchLoaded).toHaveBeenCalledOnce();
  expect(adapter.onError.mock.calls).toEqual([["broken", "failure"]]);
  setConnectionSource(undefined);
});
