import { LruCache } from "#www/foundations/collections/lru-cache.ts";

const maxPrefetched = 50;
const requestSpacing = 1000 / 3;

export interface PrefetchRequest {
  chatId: string;
  limit: number;
  offset: number;
  maxTimestamp: number;
}

export interface PrefetchDeps {
  requestHistory: (request: PrefetchRequest) => Promise<unknown>;
  /** Where the chat would open, in microseconds. */
  getAnchorTimestamp: (chatId: string) => number | undefined;
  isOffline: () => boolean;
  /** Runs the job later, and tells when it will never run. */
  plan: (job: () => void, delay: number, onCancel: () => void) => void;
}

/** Fetches the histories of chats that are likely to be opened, a few a second. */
export class ChatPrefetcher {
  readonly #deps: PrefetchDeps;
  readonly #fetched = new LruCache<string, { fetched: true }>({ maxCacheSize: maxPrefetched });
  #inFlight = 0;

  constructor(deps: PrefetchDeps) {
    this.#deps = deps;
  }

  prefetchChat(chatId: string): void {
    if (this.#fetched.has(chatId) || this.#deps.isOffline()) return;
    this.#inFlight += 1;
    this.#fetched.add(chatId, { fetched: true });
    const fail = () => {
      this.#inFlight -= 1;
      this.#fetched.remove(chatId);
    };
    this.#deps.plan(
      () => {
        const maxTimestamp = this.#deps.getAnchorTimestamp(chatId);
        if (maxTimestamp === undefined) {
          fail();
          return;
        }
        this.#deps.requestHistory({ chatId, limit: 80, offset: 40, maxTimestamp }).then(() => {
          this.#inFlight -= 1;
        }, fail);
      },
      requestSpacing * this.#inFlight,
      fail,
    );
  }
}
