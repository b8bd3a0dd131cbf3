import { type LoadOptions, loadWithRetry } from "./load-with-retry.ts";

/** Loads once and keeps the result; after a failure the next `load` tries again. */
export class RetryingLoader<T> {
  readonly #loader: () => Promise<T>;
  readonly #options: LoadOptions | undefined;
  #latest: Promise<T> | undefined;

  constructor(loader: () => Promise<T>, options?: LoadOptions) {
    this.#loader = loader;
    this.#options = options;
  }

  load(): Promise<T> {
    return this.#latest ?? this.fetch();
  }

  fetch(): Promise<T> {
    const loading = loadWithRetry(this.#loader, this.#options);
    this.#latest = loading;
    loading.catch(() => {
      if (this.#latest === loading) this.#latest = undefined;
    });
    return loading;
  }
}
