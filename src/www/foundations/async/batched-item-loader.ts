/*
 * Turns interest in single keys into batched loads. subscribe starts a retry loop for a key, the
 * loop hands the key to a CancelableRequestBatcher, whose resolver calls request with the whole
 * batch, and request retries fetchBatch and passes the result to the adapter. The answers then
 * travel back to the loop of each key, where a failure that is neither retried nor cancelled ends
 * up in onError. #subscriptions holds one entry per key with the number of its subscribers, until
 * the key is loaded, given up or left by the last of them.
 */
import { type CancelTokenSource, createCancelTokenSource, ignoreCanceled } from "#shared/async/cancellation.ts";
import { CancelableRequestBatcher, type RequestBatcherSettings } from "./request-batcher.ts";
import { type RetryOptions, retry } from "./retry.ts";

const maxBatch = 30;

export interface BatchResult<K> {
  /** The keys that were loaded. */
  ids: Iterable<K>;
  errors: ReadonlyMap<K, unknown>;
}

export interface BatchedItemAdapter<K, Result extends BatchResult<K>> {
  isEnabled(): boolean;
  needLoadItem(key: K): boolean;
  /**
   * Each key has to come back in ids or in errors, or its loop is left waiting.
   */
  fetchBatch(keys: K[]): Promise<Result>;
  onBatchLoaded(result: Result): void;
  onError(key: K, error: unknown): void;
}

export interface BatchedItemLoaderOptions
  extends Partial<Omit<RequestBatcherSettings<never, never, never>, "resolver" | "onError">> {
  fetchRetryOptions?: Pick<RetryOptions, "retryCount" | "timeout">;
}

interface Subscription {
  subscribersCounter: number;
  cancelToken: CancelTokenSource;
}

/** Loads what the screen shows, in batches, for as long as somebody looks at it. */
export class BatchedItemLoader<K, Result extends BatchResult<K>> {
  readonly #adapter: BatchedItemAdapter<K, Result>;
  readonly #fetchRetryOptions: BatchedItemLoaderOptions["fetchRetryOptions"];
  readonly #requests: CancelableRequestBatcher<K, K, undefined>;
  readonly #subscriptions = new Map<K, Subscription>();

  constructor(
    adapter: BatchedItemAdapter<K, Result>,
    {
      maxValuesPerRequest = 10,
      executionTimeout = 300,
      ignoreDebounceParams = { timeout: 2000, dispersion: 1000 },
      parallelBatchedRequestsParams = { maxParallelRequests: 2 },
      fetchRetryOptions,
    }: BatchedItemLoaderOptions = {},
  ) {
    this.#adapter = adapter;
    this.#fetchRetryOptions = fetchRetryOptions;
    this.#requests = new CancelableRequestBatcher({
      maxValuesPerRequest,
      executionTimeout,
      ignoreDebounceParams,
      parallelBatchedRequestsParams,
      resolver: async entries => {
        const { ids, errors } = await this.request(entries.map(({ key }) => key));
        return [
          ...Array.from(ids, key => [key] as const),
          ...Array.from(errors, ([key, error]) => [key, undefined, error] as const),
        ];
      },
    });
  }

  async request(keys: K[], source?: CancelTokenSource): Promise<Result> {
    const result = await retry(() => this.#adapter.fetchBatch(keys), {
      ...this.#fetchRetryOptions,
      cancelToken: source?.token,
      cancelInOffline: true,
    });
    for (const key of keys) this.#subscriptions.delete(key);
    this.#adapter.onBatchLoaded(result);
    return result;
  }

  subscribe(key: K): void {
    if (!this.#adapter.isEnabled() || !this.#adapter.needLoadItem(key)) return;
    const known = this.#subscriptions.get(key);
    if (known) {
      // A new look at a key still in the queue moves it to the front; one already sent is not
      // touched.
      this.#requests.liftPriority(key);
      known.subscribersCounter += 1;
      return;
    }
    const subscription: Subscription = { subscribersCounter: 1, cancelToken: createCancelTokenSource() };
    this.#subscriptions.set(key, subscription);
    // Asks again on each attempt, since the item may have come by another way during a pause.
    const load = async () => {
      if (this.#adapter.needLoadItem(key)) await this.#requests.request(key, key);
    };
    retry(load, {
      retryCount: Number.POSITIVE_INFINITY,
      timeout: 0,
      cancelToken: subscription.cancelToken.token,
    })
      .catch(ignoreCanceled(error => this.#adapter.onError(key, error)))
      .finally(() => {
        // After a new subscribe the key may hold another subscription, which the end of this one
        // must not remove.
        if (this.#subscriptions.get(key) === subscription) this.#subscriptions.delete(key);
      });
  }

  unsubscribe(key: K): void {
    const subscription = this.#subscriptions.get(key);
    if (!subscription) return;
    subscription.subscribersCounter -= 1;
    if (subscription.subscribersCounter > 0) return;
    this.#subscriptions.delete(key);
    // Ends the retries only: a key already handed to the batcher still goes out with its batch.
    subscription.cancelToken.cancel();
  }

  /**
   * Ends the load for all subscribers at once, whatever the counter says, and withdraws the key
   * from the batcher too. The entry itself goes when the loop settles.
   */
  cancel(key: K, reason?: unknown): void {
    const subscription = this.#subscriptions.get(key);
    if (!subscription) return;
    subscription.cancelToken.cancel(reason);
    this.#requests.cancel(key, reason);
  }

  /**
   * A limit of 50 becomes 30, one of 20 stays.
   */
  setRequestsBatchingLimit(limit: number): void {
    this.#requests.maxValuesPerRequest = Math.min(limit, maxBatch);
  }
}
