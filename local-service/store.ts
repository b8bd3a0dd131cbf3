import { mkdirSync } from "node:fs";
import { dirname } from "node:path";
import type { Database, Statement } from "libsql";

/** Keeps records by kind and id. What must not be seen before it is kept goes through `afterCommit`. */
export interface Store {
  load(visit: (kind: string, id: string, value: unknown) => void): void;
  /** The value is written as it stands at the next commit. */
  save(kind: string, id: string, value: object): void;
  afterCommit(action: () => void): void;
  close(): void;
}

/** Keeps nothing: there is nothing to wait for either. */
export class MemoryStore implements Store {
  load(): void {}
  save(): void {}
  afterCommit(action: () => void): void {
    action();
  }
  close(): void {}
}

interface Change {
  kind: string;
  id: string;
  value: object;
}

/** One transaction for everything that arrives in a turn of the event loop. */
export class FileStore implements Store {
  readonly #database: Database;
  readonly #put: Statement;
  readonly #changes = new Map<string, Change>();
  #actions: (() => void)[] = [];

  private constructor(database: Database) {
    this.#database = database;
    database.exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA busy_timeout = 2000");
    database.exec(
      "CREATE TABLE IF NOT EXISTS records (kind TEXT, id TEXT, value TEXT, PRIMARY KEY (kind, id)) WITHOUT ROWID",
    );
    this.#put = database.prepare("INSERT OR REPLACE INTO records VALUES (?, ?, ?)");
  }

  /** The library is loaded here, so that a run in memory needs no native module. */
  static async open(path: string): Promise<FileStore> {
    mkdirSync(dirname(path), { recursive: true, mode: 0o700 });
    const { default: LibsqlDatabase } = await import("libsql");
    return new FileStore(new LibsqlDatabase(path));
  }

  load(visit: (kind: string, id: string, value: unknown) => void): void {
    const rows = this.#database.prepare("SELECT kind, id, value FROM records ORDER BY kind, id").raw().iterate();
    for (const [kind, id, value] of rows as Iterable<[string, string, string]>) visit(kind, id, JSON.parse(value));
  }

  save(kind: string, id: string, value: object): void {
    if (!this.#database.open) return;
    if (this.#changes.size === 0) setImmediate(() => this.#commit());
    this.#changes.set(`${kind} ${id}`, { kind, id, value });
  }

  afterCommit(action: () => void): void {
    if (this.#changes.size === 0) action();
    else this.#actions.push(action);
  }

  close(): void {
    this.#commit();
    this.#database.close();
  }

  /** A failure ends the process: nothing was answered yet, and what is in memory has no ground any more. */
  #commit(): void {
    if (this.#changes.size === 0) return;
    this.#database.exec("BEGIN");
    for (const { kind, id, value } of this.#changes.values()) {
      this.#put.run(kind, id, JSON.stringify(value));
    }
    this.#database.exec("COMMIT");
    this.#changes.clear();
    const actions = this.#actions;
    this.#actions = [];
    for (const action of actions) action();
  }
}
