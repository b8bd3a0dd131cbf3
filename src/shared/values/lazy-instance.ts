/** Made on first use. */
export class LazyInstance<T> {
  readonly #factory: () => T;
  #instance: T | undefined;

  constructor(factory: () => T) {
    this.#factory = factory;
  }

  get(): T {
    this.#instance ||= this.#factory();
    return this.#instance;
  }
}
