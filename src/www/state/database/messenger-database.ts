import { LoggableError } from "#shared/errors/loggable-error.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { IdbDatabase } from "./idb-database.ts";
import { deleteDatabase, listDatabases } from "./idb-request.ts";

const prefix = "Dalvek";
/** Part of the name, apart from the engine's version: a new one starts afresh. */
const nameVersion = 16;
const engineVersion = 3;

const joinName = (...parts: (string | undefined)[]): string => parts.filter(Boolean).join("_");

/** Databases of versions that no client in use writes any more, whoever they belonged to. */
export function isOutdatedDatabase(name: string, baseName: string): boolean {
  const start = `${prefix}_${baseName}_v`;
  if (!name.startsWith(start)) return false;
  const version = Number(/^(\d+)_./.exec(name.slice(start.length))?.[1]);
  return version > 0 && version < nameVersion - 1;
}

async function removeOldDatabases(baseName: string): Promise<void> {
  const names = (await listDatabases()).map(({ name = "" }) => name);
  const removals = names.filter(name => isOutdatedDatabase(name, baseName)).map(deleteDatabase);
  const failures = (await Promise.allSettled(removals)).filter(result => result.status === "rejected");
  if (failures.length === 0) return;
  const message = failures.map(({ reason }) => String(reason)).join(". ");
  const fields = { level: "info", source: "messengerIDB", sourceMethod: "removeOldDBs", message } as const;
  logAppError(new LoggableError("Some dbs were not removed"), fields);
}

/** What the client keeps of one user between two starts. Each user has a database of their own. */
export class MessengerDatabase extends IdbDatabase {
  /** Nothing more can be written until the next start. */
  isFull = false;
  isFailureReported = false;
  readonly dbName = joinName("data", getGlobalParam("workspaceId"));
  private release: (identifier: string) => void = () => {};
  private identifier = this.waitForIdentifier();

  constructor() {
    super("", engineVersion);
    this.mode = "readonly";
  }

  /** Until the user is known nothing is read or written. */
  start(identifier: string): void {
    this.release(identifier);
    this.unlock();
    removeOldDatabases(this.dbName).catch(() => {});
  }

  override async close(): Promise<void> {
    await super.close();
    this.isFull = false;
    this.isFailureReported = false;
    this.identifier = this.waitForIdentifier();
  }

  protected override async connect(): Promise<IDBDatabase> {
    this.name = joinName(prefix, this.dbName, `v${nameVersion}`, await this.identifier);
    return super.connect();
  }

  private waitForIdentifier(): Promise<string> {
    return new Promise(resolve => {
      this.release = resolve;
    });
  }
}

export const messengerDatabase = new MessengerDatabase();
