/*
 * Follows the events of a query cache and lists the queries whose key begins with one prefix. A
 * query that the list drops leaves the cache at once or, while it has observers, waits in a queue.
 * New use takes it back into the list; otherwise it goes with its last observer.
 */
import type { Query, QueryCacheNotifyEvent, QueryClient, QueryKey } from "@tanstack/react-query";
import { LruCache } from "#www/foundations/collections/lru-cache.ts";
import { queryClient } from "./query-client.ts";

const usingEvents: readonly QueryCacheNotifyEvent["type"][] = [
  "added",
  "updated",
  "observerAdded",
  "observerResultsUpdated",
];

/** Caps how many queries of one family stay cached. One that a screen still shows waits until the screen goes. */
export class QueryCacheLimiter {
  readonly #client: QueryClient;
  readonly #prefix: unknown;
  readonly #lru: LruCache<string, QueryKey>;
  readonly #evictionQueue = new Map<string, QueryKey>();
  readonly #unsubscribe: () => void;

  constructor(client: QueryClient, prefix: unknown, maxCacheSize: number) {
    this.#client = client;
    this.#prefix = prefix;
    this.#lru = new LruCache({ maxCacheSize });
    this.#lru.onInvalidated.addListener(({ key, value }) => this.#evict(key, value));
    this.#unsubscribe = client.getQueryCache().subscribe(event => this.#follow(event));
  }

  /**
   * Cached queries stay, but are no longer limited.
   */
  destroy(): void {
    this.#unsubscribe();
  }

  #follow({ type, query }: QueryCacheNotifyEvent): void {
    const { queryHash, queryKey } = query;
    // The prefix is compared by identity, so an object would match only itself.
    if (!Array.isArray(queryKey) || queryKey[0] !== this.#prefix) return;
    if (usingEvents.includes(type)) {
      this.#evictionQueue.delete(queryHash);
      // A query that the list had dropped is added again, which may push out another.
      if (!this.#lru.get(queryHash)) this.#lru.add(queryHash, queryKey);
    } else if (type === "observerRemoved") {
      // The delete is true only for a query that was waiting; one within the limit stays cached
      // without observers.
      if (!query.getObserversCount() && this.#evictionQueue.delete(queryHash)) this.#remove(query);
    } else if (type === "removed") {
      // The library also removes unused queries by itself, and a hash left behind would take up a
      // place.
      this.#lru.remove(queryHash);
      this.#evictionQueue.delete(queryHash);
    }
  }

  #evict(hash: string, queryKey: QueryKey): void {
    const query = this.#client.getQueryCache().get(hash);
    if (!query) return;
    if (query.getObserversCount()) this.#evictionQueue.set(hash, queryKey);
    else this.#remove(query);
  }

  #remove(query: Query): void {
    this.#client.getQueryCache().remove(query);
  }
}

const limiters = new Map<unknown, QueryCacheLimiter>();

/** From now on at most so many queries whose key begins with the prefix stay cached. The first call counts. */
export function limitQueryCache(prefix: unknown, maxCacheSize: number): void {
  if (!limiters.has(prefix)) limiters.set(prefix, new QueryCacheLimiter(queryClient, prefix, maxCacheSize));
}
