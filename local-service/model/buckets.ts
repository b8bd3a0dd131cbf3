/*
 * Keeps named values for each user in memory and writes every set through to the store under the
 * id "guid name". load takes such an id apart again and fills only the memory, so starting up
 * saves nothing back.
 */
import type { Store } from "#service/store.ts";

export interface Bucket {
  value: unknown;
  version: number;
}

/** Values that a user's clients share by name. Versions rise over all buckets of a user. */
export class Buckets {
  readonly #store: Store;
  readonly #byOwner = new Map<string, Map<string, Bucket>>();

  constructor(store: Store) {
    this.#store = store;
  }

  load(id: string, bucket: Bucket): void {
    const [guid = "", name = ""] = id.split(" ");
    this.of(guid).set(name, bucket);
  }

  of(guid: string): Map<string, Bucket> {
    const buckets = this.#byOwner.get(guid) ?? new Map<string, Bucket>();
    this.#byOwner.set(guid, buckets);
    return buckets;
  }

  set(guid: string, name: string, value: unknown): Bucket {
    const buckets = this.of(guid);
    // One above the highest version in any of the user's buckets: with versions 3 and 7 the next
    // is 8, whichever name is set. The 0 makes a first bucket start at 1.
    const version = Math.max(0, ...[...buckets.values()].map(bucket => bucket.version)) + 1;
    const bucket = { value, version };
    buckets.set(name, bucket);
    this.#store.save("bucket", `${guid} ${name}`, bucket);
    return bucket;
  }

  isBlocked(guid: string, by: string): boolean {
    const restrictions = this.of(by).get("restrictions")?.value as { blacklist?: unknown } | undefined;
    return Array.isArray(restrictions?.blacklist) && restrictions.blacklist.includes(guid);
  }
}
