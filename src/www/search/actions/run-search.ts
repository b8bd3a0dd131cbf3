/*
 * Runs searches, each for one scope that is either a chat id or the global key, and records their
 * progress in the search slice. `runSearch` marks the entry as fetching, sends the request and
 * finishes it with results, or without them on failure. `pendingRequests` is shared by the
 * functions here and ties a scope to its current request, so that a run cut short can tell it has
 * been replaced.
 */
import { type CancelablePromise, makeCancelable } from "#shared/async/cancellation.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import { globalSearchKey, type SearchEntry, type SearchResults, searchActions } from "#www/state/slices/search.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import type { SearchEntity, SearchRequest } from "#www/transport/registry/search-methods.ts";

const defaultEntities: SearchEntity[] = ["messages", "users_and_chats"];
const resultLimit = 100;
const pendingRequests = new Map<string, CancelablePromise<SearchResults>>();

/** An answer always has lists; a failed search leaves none, and so the two can be told apart. */
const noResults: SearchResults = { messages: { items: [], total: 0 }, users_and_chats: { items: [], total: 0 } };

/**
 * The term is checked because an empty query also finishes without results, and that is no
 * failure.
 */
export const hasSearchFailed = ({ isFetched, term, results }: SearchEntry): boolean =>
  isFetched && term !== "" && results.messages === undefined && results.users_and_chats === undefined;

interface SearchOptions {
  /** A chat, or the global scope. */
  chatId: string;
  query: string;
  hit?: UiHit | undefined;
  createStoreOnFetch?: boolean;
  /**
   * Heeded in the global scope only; a search within a chat asks for messages whatever is passed.
   */
  entities?: SearchEntity[];
}

export function cancelSearch(scope: string): void {
  // Does nothing when no request is pending. Removing the entry matters as much as cancelling: the
  // run cut short no longer finds itself in the map and so leaves the store alone.
  pendingRequests.get(scope)?.cancel();
  pendingRequests.delete(scope);
}

const countItems = (results: SearchResults): number =>
  (results.messages?.items.length ?? 0) + (results.users_and_chats?.items.length ?? 0);

/** One request a scope: a newer query takes the place of the one on its way. */
export function runSearch(options: SearchOptions): AppThunk<Promise<void>> {
  const { chatId: scope, query, hit, createStoreOnFetch = false, entities = defaultEntities } = options;
  return async (dispatch, getState) => {
    cancelSearch(scope);
    // Comes after the cancel, so that emptying the field also stops the request for the previous
    // term.
    if (!query) {
      dispatch(searchActions.finish(scope));
      return;
    }
    dispatch(searchActions.fetch(scope, createStoreOnFetch));
    hit?.("query");
    const params: SearchRequest =
      scope === globalSearchKey
        ? { query, entities, limit: resultLimit }
        : {
            query,
            entities: ["messages"],
            chatId: scope,
            limit: resultLimit,
            inviteHash: getRequestInviteHash(getState(), scope),
          };
    const request = makeCancelable(registryApi.search(params) as Promise<SearchResults>);
    pendingRequests.set(scope, request);
    try {
      const results = await request;
      hit?.("result", { count: countItems(results) });
      // A list missing from the answer becomes an empty one: an answer with `messages` alone is
      // stored with zero `users_and_chats`.
      dispatch(searchActions.finish(scope, { ...noResults, ...results }));
    } catch {
      // When "ab" replaces "a", the map already holds the request for "ab" as "a" rejects. Without
      // this comparison "a" would finish the entry while "ab" is still loading, and the same check
      // below keeps it from deleting the newer request.
      if (pendingRequests.get(scope) === request) dispatch(searchActions.finish(scope));
    } finally {
      if (pendingRequests.get(scope) === request) pendingRequests.delete(scope);
    }
  };
}
