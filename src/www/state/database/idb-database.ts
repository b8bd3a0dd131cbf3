/*
 * Manages one IndexedDB connection that opens on first use and is shared by later ones.
 * Repositories register their schemas beforehand, and these create the missing stores when the
 * engine reports an upgrade. Closing resets the state so that the next use opens again, whereas a
 * failed opening leaves the object in an error state that rejects further uses. Planned work waits
 * in a queue that lock and unlock control together with the write mode.
 */
import { type CancelablePromise, isCanceled, makeCancelable } from "#shared/async/cancellation.ts";
import { Task, type TaskOptions } from "#shared/async/task.ts";
import { TaskQueue } from "#shared/async/task-queue.ts";
import { createOpeningError, createUnsupportedError } from "./idb-error.ts";
import type { IdbRepository } from "./idb-repository.ts";
import { isIdbSupported, openDatabase, type UpgradeVersions } from "./idb-request.ts";
import { IdbTransaction } from "./idb-transaction.ts";

export interface StoreSchema {
  storeName: string;
  keyPath: string | string[];
  autoIncrement?: boolean;
  indexes?: { name: string; keyPath: string | string[]; params?: IDBIndexParameters }[];
}

export interface UpgradeSchema {
  storages: StoreSchema[];
  /** Changes stores that exist already; new ones come with their indexes. */
  upgrade?: (db: IDBDatabase, versions: UpgradeVersions, transaction: IDBTransaction) => void;
}

/** One database of the local object store: its connection, its schema and the planned work on it. */
export class IdbDatabase {
  status: "idle" | "pending" | "ready" | "error" = "idle";
  mode: "readwrite" | "readonly" = "readwrite";
  readonly schemas: UpgradeSchema[] = [];
  readonly queue = new TaskQueue(true);
  private openPromise: CancelablePromise<IDBDatabase> | undefined;

  constructor(
    public name = "",
    readonly version = 1,
  ) {}

  /**
   * Needs both an open connection and write mode, so it is false before the first opening has
   * finished.
   */
  get writeable(): boolean {
    return this.status === "ready" && this.mode === "readwrite";
  }

  /** The open connection. After a failure every use fails at once, until the page is loaded again. */
  get db(): Promise<IDBDatabase> {
    if (this.status === "error") {
      return Promise.reject(isIdbSupported() ? createOpeningError(this.name) : createUnsupportedError(this.name));
    }
    return this.openPromise ?? this.open();
  }

  addMiddleware(repository: IdbRepository): void {
    repository.setDataBase(this);
    // Schemas are read during the upgrade, so a repository must be added before the database is
    // opened.
    this.addSchema(repository.getUpgradeSchema());
  }

  addSchema(schema: UpgradeSchema): void {
    this.schemas.push(schema);
  }

  open(): Promise<IDBDatabase> {
    this.status = "pending";
    if (this.openPromise) return this.openPromise;
    const opening = makeCancelable(this.connect());
    this.openPromise = opening;
    return opening.then(
      db => {
        this.status = "ready";
        db.addEventListener("versionchange", this.handleVersionChange);
        return db;
      },
      error => {
        if (isCanceled(error)) {
          // Cancellation is not a failure, so the status is left alone. The comparison keeps a
          // newer opening, started after close, from being forgotten.
          if (this.openPromise === opening) this.openPromise = undefined;
        } else {
          this.status = "error";
        }
        throw error;
      },
    );
  }

  async close(): Promise<void> {
    const opening = this.openPromise;
    if (!opening) return;
    // State is reset before the first await, so a use that comes while the old connection is
    // closing starts a fresh opening. The queue stays locked until unlock is called.
    this.openPromise = undefined;
    this.status = "idle";
    this.queue.cancelAll();
    this.queue.lock();
    // The cancellation rejects this promise on purpose; the empty handler keeps that from
    // surfacing as an unhandled rejection.
    opening.catch(() => {});
    opening.cancel();
    // Canceling does not stop the engine, so the original promise is awaited and a connection that
    // still arrives is closed rather than left open.
    const db = await opening.original.catch(() => undefined);
    db?.removeEventListener("versionchange", this.handleVersionChange);
    db?.close();
  }

  async createTransaction(storeNames: string[], mode: IDBTransactionMode = "readonly"): Promise<IdbTransaction> {
    return new IdbTransaction((await this.db).transaction(storeNames, mode));
  }

  lock(): void {
    this.mode = "readonly";
    this.queue.lock();
  }

  unlock(): void {
    this.mode = "readwrite";
    this.queue.unlock();
  }

  plan(task: () => void, options?: TaskOptions): void {
    this.queue.push(new Task(task, options));
  }

  protected connect(): Promise<IDBDatabase> {
    return new Promise((resolve, reject) => {
      let isBlocked = false;
      // Being blocked counts as a failed opening, yet the engine's request lives on and may
      // succeed once the other window closes, which is why the handler below checks isBlocked.
      const handleBlocked = () => {
        isBlocked = true;
        reject(createOpeningError(this.name, new Error("Another window holds an older version")));
      };
      openDatabase(this.name, this.version, this.handleUpgrade, handleBlocked).then(db => {
        // Nobody waits for it any more.
        if (isBlocked) db.close();
        else resolve(db);
      }, reject);
    });
  }

  /** Another window asks for a newer version and waits until this one lets go. */
  private readonly handleVersionChange = (): void => {
    void this.close();
  };

  private readonly handleUpgrade = (db: IDBDatabase, versions: UpgradeVersions, transaction: IDBTransaction): void => {
    for (const { storages, upgrade } of this.schemas) {
      for (const { storeName, keyPath, autoIncrement = false, indexes = [] } of storages) {
        // Existing stores are skipped along with their indexes, so a new index on an old store
        // needs the upgrade callback. A new store reaches existing databases only if the version
        // number is raised, since otherwise no upgrade runs.
        if (db.objectStoreNames.contains(storeName)) continue;
        const store = db.createObjectStore(storeName, { keyPath, autoIncrement });
        for (const { name, keyPath: indexed, params } of indexes) store.createIndex(name, indexed, params);
      }
      upgrade?.(db, versions, transaction);
    }
  };
}
