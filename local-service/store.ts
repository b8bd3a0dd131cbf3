import { mkdirSync } from "node:fs";
import { dirname } from "node:path";
import type { Database, Statement } from "libsql";

/** Keeps records by kind and id. What must not be seen before it is kept goes through `afterCommit`. */
export interface Store {
  load(visit: (kind: string, id: string, value: unknown) => void): void;
  /** The value is written as it stands at the next commit; nothing removes the record. */
  save(kind: string, id: string, value: object | undefined): void;
  afterCommit(action: () => void): void;
  close(): void;
}

abstract class CommittingStore implements Store {
  #changes = new Map<string, { kind: string; id: string; value: object | undefined }>();
  #actions: (() => void)[] = [];
  #isClosed = false;

  abstract load(visit: (kind: string, id: string, value: unknown) => void): void;
  protected abstract write(changes: Iterable<{ kind: string; id: string; value: object | undefined }>): void;

  save(kind: string, id: string, value: object | undefined): void {
    if (this.#isClosed) return;
    if (this.#changes.size === 0) setImmediate(() => this.#commit());
    this.#changes.set(`${kind} ${id}`, { kind, id, value });
  }

  afterCommit(action: () => void): void {
    if (this.#changes.size === 0) action();
    else this.#actions.push(action);
  }

  close(): void {
    this.#commit();
    this.#isClosed = true;
  }

  /** One transaction for everything that arrived since the last one. A failure ends the process: nothing was answered. */
  #commit(): void {
    if (this.#changes.size === 0) return;
    this.write(this.#changes.values());
    this.#changes.clear();
    const actions = this.#actions;
    this.#actions = [];
    for (const action of actions) action();
  }
}

export class MemoryStore extends CommittingStore {
  override load(): void {}
  protected override write(): void {}
}

export class FileStore extends CommittingStore {
  #database: Database;
  #put: Statement;
  #remove: Statement;

  private constructor(database: Database) {
    super();
    this.#database = database;
    database.exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA busy_timeout = 2000");
    database.exec(
      "CREATE TABLE IF NOT EXISTS records (kind TEXT, id TEXT, value TEXT, PRIMARY KEY (kind, id)) WITHOUT ROWID",
    );
    this.#put = database.prepare("INSERT OR REPLACE INTO records VALUES (?, ?, ?)");
    this.#remove = database.prepare("DELETE FROM records WHERE kind = ? AND id = ?");
  }

  /** The library is loaded here, so that a run in memory needs no native module. */
  static async open(path: string): Promise<FileStore> {
    mkdirSync(dirname(path), { recursive: true, mode: 0o700 });
    const { default: LibsqlDatabase } = await import("libsql");
    return new FileStore(new LibsqlDatabase(path));
  }

  override load(visit: (kind: string, id: string, value: unknown) => void): void {
    const rows = this.#database.prepare("SELECT kind, id, value FROM records ORDER BY kind, id").raw().iterate();
    for (const [kind, id, value] of rows as Iterable<[string, string, string]>) visit(kind, id, JSON.parse(value));
  }

  protected override write(changes: Iterable<{ kind: string; id: string; value: object | undefined }>): void {
    this.#database.exec("BEGIN");
    for (const { kind, id, value } of changes) {
      if (value) this.#put.run(kind, id, JSON.stringify(value));
      else this.#remove.run(kind, id);
    }
    this.#database.exec("COMMIT");
  }

  override close(): void {
    super.close();
    this.#database.close();
  }
}
