import { IdbError, type TransactionInfo } from "./idb-error.ts";
import { awaitRequest } from "./idb-request.ts";

/** One store inside a transaction; every request can be awaited. */
export class IdbStore<Item> {
  constructor(readonly native: IDBObjectStore) {}

  get = (key: IDBValidKey): Promise<Item | undefined> => awaitRequest(this.native.get(key));
  getAll = (): Promise<Item[]> => awaitRequest(this.native.getAll());
  put = (item: Item): Promise<IDBValidKey> => awaitRequest(this.native.put(item));
  delete = (key: IDBValidKey): Promise<undefined> => awaitRequest(this.native.delete(key));
  count = (): Promise<number> => awaitRequest(this.native.count());

  /** The keys of the records that come first in an index. */
  getFirstKeys = (indexName: string, amount: number): Promise<IDBValidKey[]> =>
    awaitRequest(this.native.index(indexName).getAllKeys(null, amount));
}

export class IdbTransaction {
  /** Settles with the transaction; its failure says where it happened. */
  readonly done: Promise<void>;

  constructor(private readonly native: IDBTransaction) {
    const info: TransactionInfo = {
      dbname: native.db.name,
      transactionMode: native.mode,
      objectStoreNames: [...native.objectStoreNames],
    };
    this.done = new Promise((resolve, reject) => {
      const fail = (fallback: string) => () =>
        reject(new IdbError(native.error?.message || fallback, info, native.error));
      native.addEventListener("complete", () => resolve());
      native.addEventListener("error", fail("error occurred in the transaction"));
      native.addEventListener("abort", fail("transaction has been aborted"));
    });
    // Whoever runs the transaction awaits it; a caller that failed before is not to be told twice.
    this.done.catch(() => {});
  }

  objectStore<Item>(name: string): IdbStore<Item> {
    return new IdbStore(this.native.objectStore(name));
  }

  commit(): void {
    this.native.commit();
  }

  abort(): void {
    try {
      this.native.abort();
    } catch {
      // It has ended by itself.
    }
  }
}
