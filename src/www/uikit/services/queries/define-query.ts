/*
 * Ties a key and its fetch function to the shared client, so that components can use `query` and
 * other code the functions beside it.
 */
import { type FetchQueryOptions, type QueryFunction, type QueryKey, queryOptions } from "@tanstack/react-query";
import { queryClient } from "./query-client.ts";

type QueryExtras<Data> = Omit<FetchQueryOptions<Data, Error, Data, QueryKey>, "queryKey" | "queryFn">;

/** A query that is also used outside components. */
export function defineQuery<Data>(queryKey: QueryKey, queryFn: QueryFunction<Data>, options: QueryExtras<Data> = {}) {
  const query = queryOptions<Data>({ queryKey, queryFn, ...options });
  const cache = queryClient.getQueryCache();
  return {
    query,
    // Marks cached data as stale without fetching; an uncached query is left alone.
    invalidate: () => cache.find({ queryKey, exact: true })?.invalidate(),
    // Creates a missing entry, still without data.
    find: () => cache.find<Data>({ queryKey, exact: true }) ?? cache.build(queryClient, { queryKey, queryFn }),
    fetch: (): Promise<Data> => queryClient.fetchQuery<Data>({ ...options, queryKey, queryFn }),
  };
}
