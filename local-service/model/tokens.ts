/*
 * Hands out random tokens bound to a guid and tells whom a presented token belongs to. Memory and
 * store are both keyed by the SHA-256 hash, so load receives hashes, while the other methods take
 * the token itself and hash it.
 */
import { createHash, randomBytes } from "node:crypto";
import type { Store } from "#service/store.ts";

interface TokenRecord {
  guid: string;
  /** Milliseconds. */
  expires: number;
}

export const tokenSeconds = 365 * 24 * 3600;

/** Who a token belongs to. Only hashes are kept. */
export class Tokens {
  readonly #store: Store;
  readonly #byHash = new Map<string, TokenRecord>();

  constructor(store: Store) {
    this.#store = store;
  }

  load(hash: string, record: TokenRecord): void {
    this.#byHash.set(hash, record);
  }

  issue(guid: string): string {
    const token = randomBytes(24).toString("base64url");
    this.allow(token, guid);
    return token;
  }

  allow(token: string, guid: string): void {
    this.#keep(token, { guid, expires: Date.now() + tokenSeconds * 1000 });
  }

  owner(token: string): string | undefined {
    const record = this.#byHash.get(hashOf(token));
    return record && record.expires > Date.now() ? record.guid : undefined;
  }

  expire(token: string): void {
    const guid = this.owner(token);
    // Overwritten rather than removed, so that the end is saved too and still holds after the next
    // load. An unknown or already expired token has no owner, and nothing is written for it.
    if (guid) this.#keep(token, { guid, expires: 0 });
  }

  #keep(token: string, record: TokenRecord): void {
    this.#byHash.set(hashOf(token), record);
    this.#store.save("token", hashOf(token), record);
  }
}

const hashOf = (token: string) => createHash("sha256").update(token).digest("hex");
