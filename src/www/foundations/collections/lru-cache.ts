import { Signal } from "#shared/signal/signal.ts";
import { RecencyList, type RecencyNode } from "./recency-list.ts";

export interface LruEntry<K, V> {
  key: K;
  value: V;
}

/** A bounded map of records: the entry that was used longest ago goes first. */
export class LruCache<K, V extends object> {
  readonly capacity: number;
  readonly onInvalidated = new Signal<LruEntry<K, V>>();
  readonly onInserted = new Signal<LruEntry<K, V>>();
  readonly #cache = new Map<K, { node: RecencyNode<K>; value: V }>();
  readonly #queue = new RecencyList<K>();

  constructor({ maxCacheSize = 200 }: { maxCacheSize?: number } = {}) {
    this.capacity = maxCacheSize;
  }

  get size(): number {
    return this.#cache.size;
  }

  has(key: K): boolean {
    return this.#cache.has(key);
  }

  /** Makes the entry the most recent one, unless `doNotBubble`. */
  get(key: K, { doNotBubble = false } = {}): V | undefined {
    const entry = this.#cache.get(key);
    if (entry && !doNotBubble) this.#queue.bubble(entry.node);
    return entry?.value;
  }

  /** Adding to an existing key merges the fields. */
  add(key: K, value: V): void {
    const entry = this.#cache.get(key);
    if (entry) {
      entry.value = { ...entry.value, ...value };
      this.#queue.bubble(entry.node);
    } else {
      this.#cache.set(key, { node: this.#queue.insert(key), value });
      this.onInserted.dispatch({ key, value });
    }
    const oldest = this.#queue.getMin();
    if (this.size > this.capacity && oldest) this.remove(oldest.value);
  }

  remove(key: K): void {
    const entry = this.#cache.get(key);
    if (!entry) return;
    this.#cache.delete(key);
    this.#queue.remove(entry.node);
    this.onInvalidated.dispatch({ key, value: entry.value });
  }

  /** Takes away the n most recent entries, in silence. */
  shift(n: number): V[] {
    return this.#queue.shift(n).flatMap(key => {
      const entry = this.#cache.get(key);
      this.#cache.delete(key);
      return entry ? [entry.value] : [];
    });
  }
}
