/*
 * Numbers outgoing messages and keeps an awaiter for each request under the id its answer will
 * carry. An answer, a time-out and a drop all go through the awaiter's result(), which stops the
 * timer and calls back to remove the entry and settle the promise. Whatever comes later for that
 * id finds nothing. Events share the numbering but leave no awaiter.
 */
import { RequestTimeoutError } from "#shared/errors/transport-error.ts";
import { OneShotTimer } from "./one-shot-timer.ts";

const defaultTimeout = 10000;

export interface TimedOutRequest<Id> {
  timeout: number;
  id: Id;
}

type TimeoutErrorFactory<Id> = (request: TimedOutRequest<Id>) => unknown;

export interface AwaiterOptions<Id, Value> {
  id: Id;
  onResult: (error: unknown, value?: Value) => void;
  timeout?: number | undefined;
  timeoutErrorFactory: TimeoutErrorFactory<Id>;
}

/** One pending answer. A time-out of 0 waits for ever. */
export class Awaiter<Id = unknown, Value = unknown> {
  readonly #onResult: AwaiterOptions<Id, Value>["onResult"];
  readonly #timer: OneShotTimer | undefined;

  /**
   * The default applies to undefined only, so request() can pass on a missing time-out, while 0
   * stays 0.
   */
  constructor({ id, onResult, timeout = defaultTimeout, timeoutErrorFactory }: AwaiterOptions<Id, Value>) {
    this.#onResult = onResult;
    if (timeout > 0) {
      this.#timer = new OneShotTimer(() => this.result(timeoutErrorFactory({ timeout, id })), timeout);
    }
  }

  result(error: unknown, value?: Value): void {
    this.clearTimeout();
    // The error is tested for truth: a failure needs a truthy value, else it counts as an answer.
    if (error) this.#onResult(error);
    else this.#onResult(undefined, value);
  }

  clearTimeout(): void {
    this.#timer?.cancel();
  }
}

type TimeoutError<Id> = (new () => unknown) | { timeoutErrorFactory: TimeoutErrorFactory<Id> };

/** Matches answers to requests by id and fails those that nobody answers in time. */
export class RequestCorrelator<Id = number, Value = unknown> {
  readonly #awaiters = new Map<Id, Awaiter<Id, Value>>();
  readonly #timeoutErrorFactory: TimeoutErrorFactory<Id>;
  #seqNo = 1;

  /**
   * A class is constructed without arguments; a factory, like the default, receives the time-out
   * and the id.
   */
  constructor(timeoutError?: TimeoutError<Id>) {
    if (!timeoutError) this.#timeoutErrorFactory = request => new RequestTimeoutError(undefined, request);
    else if ("timeoutErrorFactory" in timeoutError) this.#timeoutErrorFactory = timeoutError.timeoutErrorFactory;
    else this.#timeoutErrorFactory = () => new timeoutError();
  }

  /** For messages that need no answer: hands out the next sequence number. */
  event<T>(build: (seqNo: number) => T): T {
    const built = build(this.#seqNo);
    // Raised only after `build` has returned, so a throwing `build` leaves the number for the next
    // message.
    this.#seqNo += 1;
    return built;
  }

  /** `build` sends the request and returns the id that its answer will carry. */
  request<T extends Value = Value>(build: (seqNo: number) => Id, timeout?: number): Promise<T> {
    return new Promise<T>((resolve, reject) => {
      // If `build` throws, the promise rejects with that error, and neither awaiter nor timer
      // comes into being.
      const id = this.event(build);
      const onResult = (error: unknown, value?: Value) => {
        this.#awaiters.delete(id);
        if (error) reject(error);
        else resolve(value as T);
      };
      const timeoutErrorFactory = this.#timeoutErrorFactory;
      this.#awaiters.set(id, new Awaiter<Id, Value>({ id, onResult, timeout, timeoutErrorFactory }));
    });
  }

  result(id: Id, error?: unknown, value?: Value): boolean {
    const awaiter = this.#awaiters.get(id);
    awaiter?.result(error, value);
    return awaiter !== undefined;
  }

  /** The connection is gone: everything in flight fails with `error`. */
  drop(error: unknown): void {
    // Each result() deletes its own entry from the map, so the loop goes over a copy.
    for (const awaiter of [...this.#awaiters.values()]) awaiter.result(error);
    this.#awaiters.clear();
    this.#seqNo = 1;
  }

  get(id: Id): Awaiter<Id, Value> | undefined {
    return this.#awaiters.get(id);
  }

  /**
   * Takes the request out without settling it: its promise stays pending, and result() returns
   * false for a later answer.
   */
  remove(id: Id): boolean {
    this.#awaiters.get(id)?.clearTimeout();
    return this.#awaiters.delete(id);
  }
}
