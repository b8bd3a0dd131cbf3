/** A listener may end the dispatch by returning `{ stopPropagation: true }`. */
export type SignalListener<T> = (value: T) => unknown;

export interface SignalListenerOptions {
  once?: boolean;
}

/** One kind of event with one value. Adding and removing inside a dispatch takes effect at once. */
export class Signal<T = void> {
  static errorHandler: (error: unknown) => void = () => {};

  readonly #listeners = new Map<SignalListener<T>, SignalListenerOptions | undefined>();

  addListener(listener: SignalListener<T>, options?: SignalListenerOptions): boolean {
    if (this.#listeners.has(listener)) return false;
    this.#listeners.set(listener, options);
    return true;
  }

  removeListener(listener: SignalListener<T>): boolean {
    return this.#listeners.delete(listener);
  }

  /** Listens until the result is called. */
  readonly subscribe = (listener: SignalListener<T>): (() => void) => {
    this.addListener(listener);
    return () => void this.removeListener(listener);
  };

  removeAllListener(): void {
    this.#listeners.clear();
  }

  hasListeners(): boolean {
    return this.#listeners.size > 0;
  }

  dispatch(value: T): void {
    for (const [listener, options] of this.#listeners) {
      let stopped = false;
      try {
        const result = listener(value);
        stopped = (result as { stopPropagation?: boolean } | null | undefined)?.stopPropagation === true;
      } catch (error) {
        Signal.errorHandler(error);
      } finally {
        if (options?.once) this.#listeners.delete(listener);
      }
      if (stopped) return;
    }
  }
}
