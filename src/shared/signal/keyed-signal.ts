import { Signal, type SignalListener } from "./signal.ts";

/** A signal whose listeners are known by a key of the caller's, one listener a key. */
export class KeyedSignal<K, T = void> {
  readonly #event = new Signal<T>();
  readonly #listeners = new Map<K, SignalListener<T>>();

  addListener(key: K, listener: SignalListener<T>): void {
    this.removeListener(key);
    const ownListener: SignalListener<T> = value => listener(value);
    this.#listeners.set(key, ownListener);
    this.#event.addListener(ownListener);
  }

  removeListener(key: K): void {
    const listener = this.#listeners.get(key);
    if (listener) this.#event.removeListener(listener);
    this.#listeners.delete(key);
  }

  hasListeners(): boolean {
    return this.#event.hasListeners();
  }

  dispatch(value: T): void {
    this.#event.dispatch(value);
  }
}
