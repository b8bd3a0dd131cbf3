/*
 * Wraps the event-based IndexedDB requests in promises, for opening, deleting and listing
 * databases as well as for single store operations.
 */
import { createUnsupportedError } from "./idb-error.ts";

export const isIdbSupported = (): boolean => typeof indexedDB !== "undefined" && typeof Proxy !== "undefined";

/**
 * Call it right after making the request: the events fire once, so a request that has already
 * finished would leave the promise pending.
 */
export function awaitRequest<Result>(request: IDBRequest<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    request.addEventListener("success", () => resolve(request.result), { once: true });
    request.addEventListener("error", () => reject(request.error), { once: true });
  });
}

export interface UpgradeVersions {
  newVersion: number;
  oldVersion: number;
}

export type UpgradeHandler = (db: IDBDatabase, versions: UpgradeVersions, transaction: IDBTransaction) => void;

export async function openDatabase(
  name: string,
  version: number,
  onUpgrade: UpgradeHandler,
  onBlocked: () => void,
): Promise<IDBDatabase> {
  if (!isIdbSupported()) throw createUnsupportedError(name);
  const request = indexedDB.open(name, version);
  request.addEventListener("upgradeneeded", ({ newVersion, oldVersion }) => {
    // The request has a transaction only while upgrading, and stores can be created or changed
    // only within it.
    if (request.transaction) {
      onUpgrade(request.result, { newVersion: newVersion ?? version, oldVersion }, request.transaction);
    }
  });
  // A blocked request does not settle the promise; it can still succeed later, so the caller must
  // deal with a connection that comes after onBlocked.
  request.addEventListener("blocked", onBlocked);
  return awaitRequest(request);
}

export const deleteDatabase = (name: string): Promise<unknown> => awaitRequest(indexedDB.deleteDatabase(name));

/**
 * Browsers without databases() give an empty list instead of an error.
 */
export const listDatabases = async (): Promise<IDBDatabaseInfo[]> => (await indexedDB.databases?.()) ?? [];
