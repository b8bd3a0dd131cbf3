/*
 * Times one operation at a time against the shared `rumCounter` and reports it under a name made
 * of the operation and its features. `start` sets the time, features and params may follow, and
 * `send` reports and resets, so each `start` gives at most one result. Without a counter in place,
 * the same calls go through and nothing is sent.
 */
import { rumCounter } from "./rum-counter.ts";

type FeatureValue = true | string | number;

/** Measures one operation: `start`, then `send` with what came of it. */
export class TimingCounter {
  readonly #name: string;
  readonly #features: readonly string[];
  /**
   * A negative value means not running. 0 can't serve for that, because `getTime` gives 0 when
   * there is no counter.
   */
  #timestamp = -1;
  #featureMap: Readonly<Record<string, FeatureValue>> = {};
  #params: Readonly<Record<string, unknown>> = {};

  constructor(name: string, features: readonly string[] = []) {
    this.#name = name;
    this.#features = features;
  }

  get counterId(): string {
    // Parts follow the order given to the constructor, not the order of setting, and a feature not
    // listed there stays out of the name. With `failed` set to `timeout`, `send_message` becomes
    // `send_message_failed_timeout`.
    const parts = this.#features.flatMap(feature => {
      const value = this.#featureMap[feature];
      if (value === undefined) return [];
      return value === true ? [feature] : [feature, value];
    });
    return [this.#name, ...parts].join("_");
  }

  start(time?: number): void {
    // Features start afresh, but params set before the start are kept.
    this.#featureMap = {};
    this.#timestamp = time || rumCounter.getTime();
  }

  setFeature(feature: string, value: FeatureValue = true): void {
    this.#featureMap = { ...this.#featureMap, [feature]: value };
  }

  setParam(key: string, value: unknown): void {
    this.setParams({ [key]: value });
  }

  setParams(params: Readonly<Record<string, unknown>>): void {
    this.#params = { ...this.#params, ...params };
  }

  cancel(): void {
    this.#timestamp = -1;
    this.#featureMap = {};
    this.#params = {};
  }

  send(feature?: string, value: FeatureValue = true, offset = 0): void {
    if (this.#timestamp < 0) return;
    if (feature) this.setFeature(feature, value);
    // Started at 100 and sent at 350 with an offset of 50, the operation took 200. The name is
    // read after the feature is set, so it includes the outcome.
    rumCounter.sendDelta(this.counterId, rumCounter.getTime() - this.#timestamp - offset, this.getParams());
    // Makes a second `send` silent until the next `start`.
    this.cancel();
  }

  sendTimeMark(suffix: string, time?: number, params?: Readonly<Record<string, unknown>>): void {
    rumCounter.sendTimeMark(`${this.#name}_${suffix}`, time, true, this.getParams(params));
  }

  sendDelta(suffix: string, duration?: number, params?: Readonly<Record<string, unknown>>): void {
    const elapsed = duration ?? rumCounter.getTime() - this.#timestamp;
    rumCounter.sendDelta(`${this.#name}_${suffix}`, elapsed, this.getParams(params));
  }

  /** The caller gets the promise as it is. */
  countPromise<T>(counterId: string, promise: Promise<T>): Promise<T> {
    const start = rumCounter.getTime();
    const send = (result: string) => () =>
      rumCounter.sendDelta(`${this.#name}_${counterId}_${result}`, rumCounter.getTime() - start);
    // Both outcomes are handled on this branch, so it raises no unhandled rejection of its own,
    // while the caller still sees a failure on the returned promise.
    promise.then(send("ok"), send("fail"));
    return promise;
  }

  getParams(params?: Readonly<Record<string, unknown>>): { "-additional": string } {
    return { "-additional": encodeURIComponent(JSON.stringify({ ...this.#params, ...params })) };
  }
}
