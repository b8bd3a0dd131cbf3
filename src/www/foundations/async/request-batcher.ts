/*
 * Collects keys in a queue and hands them to the resolver in batches. request joins a key that is
 * queued or on its way, or else queues it; execute sends batches while a slot is free and no hold
 * is on, and #send answers the waiters and calls execute again for what has gathered meanwhile. An
 * entry moves from #queue to #requested when it is sent and leaves that when its batch ends, while
 * every waiter has its own reqId, under which #answers settles its promise.
 * CancelableRequestBatcher adds a cancel by key.
 */
import { type CancelTokenSource, createCancelTokenSource } from "#shared/async/cancellation.ts";
import { RequestCorrelator } from "#shared/async/request-correlator.ts";
import { RateLimitError } from "#shared/errors/transport-error.ts";
import { jitter } from "#shared/random/jitter.ts";
import { generateRandomId } from "#shared/random/random-id.ts";
import { LruCache } from "#www/foundations/collections/lru-cache.ts";

const maxQueuedKeys = 300;

interface Waiter {
  reqId: string;
  cancelToken: CancelTokenSource | undefined;
}

export interface BatchEntry<K, P> {
  key: K;
  params: P;
  waiters: Waiter[];
}

/** The value or the error of one key. */
export type BatchAnswer<K, V> = readonly [key: K, value?: V, error?: unknown];

export interface RequestBatcherSettings<K, P, V> {
  /** Must answer every key of the batch: a key without an answer leaves its requesters waiting. */
  resolver: (entries: BatchEntry<K, P>[]) => Promise<readonly BatchAnswer<K, V>[]>;
  /** How long to collect after the last new key. */
  executionTimeout: number;
  maxValuesPerRequest: number;
  /** When new keys keep coming, the batch goes after about this time all the same. */
  ignoreDebounceParams: { timeout: number; dispersion: number };
  parallelBatchedRequestsParams?: { maxParallelRequests: number };
  onError?: (error: unknown, params: P[]) => void;
}

/** Joins many small requests into few: the keys asked for last go first. */
export class RequestBatcher<K, P, V> {
  /**
   * Read anew for each batch, so a change counts from the next one on.
   */
  maxValuesPerRequest: number;
  readonly #settings: RequestBatcherSettings<K, P, V>;
  readonly #maxParallelRequests: number;
  readonly #drawForcedSend: () => number;
  readonly #answers = new RequestCorrelator<string, V | undefined>();
  readonly #queue = new LruCache<K, BatchEntry<K, P>>({ maxCacheSize: maxQueuedKeys });
  readonly #requested = new Map<K, BatchEntry<K, P>>();
  #batchRequestsCount = 0;
  #forceSendAfterTs = 0;
  #executeTimer: ReturnType<typeof setTimeout> | undefined;
  #holdTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(settings: RequestBatcherSettings<K, P, V>) {
    const { ignoreDebounceParams, parallelBatchedRequestsParams, maxValuesPerRequest } = settings;
    this.#settings = settings;
    this.maxValuesPerRequest = maxValuesPerRequest;
    // With 0 slots nothing would ever be sent.
    this.#maxParallelRequests = Math.max(1, parallelBatchedRequestsParams?.maxParallelRequests ?? 1);
    this.#drawForcedSend = jitter(ignoreDebounceParams.timeout, ignoreDebounceParams.dispersion);
    // An entry pushed out of the full queue would never be answered, so its waiters are rejected
    // here.
    this.#queue.onInvalidated.addListener(({ value }) => {
      const error = new RateLimitError("Requests queue was overflowed");
      for (const { reqId } of value.waiters) this.#answers.result(reqId, error);
    });
  }

  request(key: K, params: P, cancelToken?: CancelTokenSource): Promise<V | undefined> {
    const entry = this.getRequest(key);
    const waiter: Waiter = { reqId: generateRandomId(), cancelToken };
    const promise = this.#answers.request(() => waiter.reqId, 0);
    cancelToken?.token.then(reason => this.#withdraw(key, waiter, reason));
    // The params of the first requester stand; those of one who joins are not used.
    if (entry) {
      entry.waiters.push(waiter);
      return promise;
    }
    if (this.#queue.size === 0 && this.#forceSendAfterTs < Date.now()) this.#forceSendAfterTs = 0;
    this.#stopDebounce();
    this.#queue.add(key, { key, params, waiters: [waiter] });
    // With all slots taken no timer is needed: the end of a running batch calls execute.
    if (this.#batchRequestsCount < this.#maxParallelRequests) this.#planExecution();
    return promise;
  }

  liftPriority(key: K): void {
    this.#queue.get(key);
  }

  getRequest(key: K): BatchEntry<K, P> | undefined {
    // Looking up a queued key also moves it to the front, so a repeated request counts as the
    // latest.
    return this.#queue.get(key) ?? this.#requested.get(key);
  }

  /** The server asked to come back later. */
  setRequestAfter(ms: number): void {
    clearTimeout(this.#holdTimer);
    this.#holdTimer = setTimeout(() => {
      // Must be cleared before execute, whose loop does not run while a hold is set.
      this.#holdTimer = undefined;
      this.execute();
    }, ms);
  }

  execute(): void {
    // With 7 keys queued, 3 to a batch and 2 slots free, two batches of 3 go and 1 key waits for a
    // slot.
    while (this.#holdTimer === undefined && this.#batchRequestsCount < this.#maxParallelRequests) {
      this.#stopDebounce();
      this.#forceSendAfterTs = 0;
      const entries = this.#queue.shift(this.maxValuesPerRequest);
      if (entries.length === 0) return;
      this.#send(entries);
    }
  }

  #planExecution(): void {
    const mustGo = this.#forceSendAfterTs > 0 && Date.now() > this.#forceSendAfterTs;
    if (mustGo || this.#queue.size >= this.maxValuesPerRequest) {
      this.execute();
      return;
    }
    this.#forceSendAfterTs = Date.now() + this.#drawForcedSend();
    this.#executeTimer = setTimeout(() => this.execute(), this.#settings.executionTimeout);
  }

  async #send(entries: BatchEntry<K, P>[]): Promise<void> {
    for (const entry of entries) this.#requested.set(entry.key, entry);
    // Counted before the first await, so the loop in execute sees the slot as taken as soon as
    // #send returns.
    this.#batchRequestsCount += 1;
    try {
      for (const [key, value, error] of await this.#settings.resolver(entries)) {
        // Waiters are read now and not at sending, so those who joined under way are answered too.
        for (const { reqId } of this.#liveWaiters(this.#requested.get(key))) this.#answers.result(reqId, error, value);
      }
    } catch (error) {
      // onError gets the params once for each waiter still there: twice for a key with two, not at
      // all for one whose waiters have all withdrawn.
      const failed = entries.flatMap(entry =>
        this.#liveWaiters(entry).map(({ reqId }) => {
          this.#answers.result(reqId, error);
          return entry.params;
        }),
      );
      // Done before onError, so that a key asked for again from there does not join the failed
      // entry.
      for (const { key } of entries) this.#requested.delete(key);
      this.#settings.onError?.(error, failed);
    } finally {
      this.#batchRequestsCount -= 1;
      for (const { key } of entries) this.#requested.delete(key);
      this.execute();
    }
  }

  #liveWaiters(entry: BatchEntry<K, P> | undefined): Waiter[] {
    return entry?.waiters.filter(({ cancelToken }) => !cancelToken?.canceled) ?? [];
  }

  /** A key that is on its way is not recalled. */
  #withdraw(key: K, waiter: Waiter, reason: unknown): void {
    // Looked up without bubbling, since a withdrawal must not lift the key for those who still
    // wait.
    const entry = this.#queue.get(key, { doNotBubble: true });
    if (entry) {
      entry.waiters = entry.waiters.filter(other => other !== waiter);
      if (entry.waiters.length === 0) this.#queue.remove(key);
      if (this.#queue.size === 0) {
        this.#stopDebounce();
        this.#forceSendAfterTs = 0;
      }
    }
    // Also for a key on its way: the batch goes on, but this requester is let go at once.
    this.#answers.result(waiter.reqId, reason);
  }

  #stopDebounce(): void {
    clearTimeout(this.#executeTimer);
    this.#executeTimer = undefined;
  }
}

/** One requester a key, who may withdraw. */
export class CancelableRequestBatcher<K, P, V> extends RequestBatcher<K, P, V> {
  readonly #pending = new Map<K, { source: CancelTokenSource; promise: Promise<V | undefined> }>();

  override request(key: K, params: P): Promise<V | undefined> {
    const known = this.#pending.get(key);
    // A second request shares the promise, so one cancel ends it for both.
    if (known) return known.promise;
    const source = createCancelTokenSource();
    const promise = super.request(key, params, source).finally(() => this.#pending.delete(key));
    this.#pending.set(key, { source, promise });
    return promise;
  }

  cancel(key: K, reason?: unknown): void {
    this.#pending.get(key)?.source.cancel(reason);
  }
}
