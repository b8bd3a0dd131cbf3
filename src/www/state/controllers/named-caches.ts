import { LruCache } from "#www/foundations/collections/lru-cache.ts";

/** Each user of a cache knows the records that it keeps there. */
export type NamedCache = LruCache<string, object>;

const makeCache = (maxCacheSize: number): NamedCache => new LruCache<string, object>({ maxCacheSize });

const images = makeCache(100);
images.onInvalidated.addListener(({ value }) => {
  const { url } = value as { url?: string };
  if (url) URL.revokeObjectURL(url);
});

export const removedMessageKeysCache = makeCache(100);

/** The caches that components reach by name through the cache-holder context. */
export const namedCaches: ReadonlyMap<string, NamedCache> = new Map([
  ["messages", makeCache(500)],
  ["chats", makeCache(200)],
  ["groups", makeCache(200)],
  ["departments", makeCache(200)],
  ["images", images],
  ["removed_messages_keys", removedMessageKeysCache],
]);
