import type { TaskOptions } from "#shared/async/task.ts";
import type { IdbDatabase, UpgradeSchema } from "./idb-database.ts";
import { isIdbSupported } from "./idb-request.ts";
import type { IdbStore, IdbTransaction } from "./idb-transaction.ts";

/**
 * Operations on some stores of a database. Methods under `read` or `readwrite` see the repository with a transaction of
 * their own, so subclasses keep no private `#` members.
 */
export abstract class IdbRepository {
  readonly isSupported = isIdbSupported();
  protected currentDB: IdbDatabase | undefined;

  abstract getUpgradeSchema(): UpgradeSchema;

  /** Inside a decorated method: that method's transaction. */
  get transaction(): IdbTransaction {
    throw new Error("withTransaction decorator should be provided");
  }

  get storage(): Promise<IdbDatabase> {
    return this.currentDB
      ? Promise.resolve(this.currentDB)
      : Promise.reject(new Error("Database should be initialized before use"));
  }

  setDataBase(database: IdbDatabase): void {
    this.currentDB = database;
  }

  async createTransactionFactory(
    storeNames: string[],
    mode: IDBTransactionMode = "readonly",
  ): Promise<() => Promise<IdbTransaction>> {
    const database = this.currentDB;
    if (!database) throw new Error("Database should be initialized before create transaction");
    await database.db;
    return () => database.createTransaction(storeNames, mode);
  }

  plan(task: () => void, options?: TaskOptions): void {
    this.currentDB?.plan(task, options);
  }

  protected objectStore<Item>(name: string): IdbStore<Item> {
    return this.transaction.objectStore<Item>(name);
  }

  /** Ends the transaction with this request, so that what it writes is kept even when the page goes the next moment. */
  protected async finishWith(request: Promise<unknown>): Promise<void> {
    this.transaction.commit();
    await request;
  }

  protected fetchAll<Item>(storeName: string): Promise<Item[]> {
    return this.objectStore<Item>(storeName).getAll();
  }
}
