import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { rm } from "node:fs/promises";
import { dirname } from "node:path";
import writeFileAtomic from "write-file-atomic";

type Settings = Record<string, unknown>;
const isRecord = (value: unknown): value is Settings =>
  typeof value === "object" && value !== null && !Array.isArray(value);

interface SettingsLog {
  info(...values: unknown[]): void;
  warn(...values: unknown[]): void;
  error(...values: unknown[]): void;
}

/** One JSON object on disk; a dot in a key leads into a nested object. Writes replace the whole file at once. */
export class SettingsFile {
  readonly path: string;
  #writes: Promise<void> = Promise.resolve();

  constructor(path: string) {
    this.path = path;
  }

  readSync(): Settings {
    const settings: unknown = JSON.parse(readFileSync(this.path, "utf8"));
    if (!isRecord(settings)) throw new Error("The settings file holds no object");
    return settings;
  }

  getSync(key: string): unknown {
    return key
      .split(".")
      .reduce<unknown>((value, name) => (isRecord(value) ? value[name] : undefined), this.readSync());
  }

  setSync(key: string, value: unknown): void {
    writeFileAtomic.sync(this.path, this.#changed(key, value));
  }

  unsetSync(key: string): void {
    this.setSync(key, undefined);
  }

  async get(key: string): Promise<unknown> {
    await this.#writes.catch(() => {});
    return this.getSync(key);
  }

  set(key: string, value: unknown): Promise<void> {
    return this.#enqueue(() => writeFileAtomic(this.path, this.#changed(key, value)));
  }

  /** What must not stay goes in any case: a full disk takes no changed file, so the old one goes as a whole. */
  forget(keys: readonly string[]): Promise<void> {
    return this.#enqueue(async () => {
      try {
        for (const key of keys) await writeFileAtomic(this.path, this.#changed(key, undefined));
      } catch {
        await rm(this.path, { force: true });
      }
    });
  }

  /** A file that cannot be read is moved aside and begun anew: a start never fails because of it. */
  recover(log: SettingsLog): void {
    try {
      this.readSync();
      log.info("Settings loaded successfully.", this.path);
      return;
    } catch (error) {
      if (existsSync(this.path)) {
        log.error("Settings file corrupted, error:", (error as Error).message);
        log.error("Recreating settings file at ", this.path);
        const backup = `${this.path}.corrupt.${Date.now()}`;
        try {
          renameSync(this.path, backup);
          log.warn("Corrupt settings backed up to ", backup);
        } catch (failure) {
          log.error("Failed to backup corrupt settings file", (failure as Error).message);
        }
      }
    }
    mkdirSync(dirname(this.path), { recursive: true });
    writeFileSync(this.path, "{}", "utf8");
    log.warn("Recreated settings file at ", this.path);
  }

  /** Writes follow one another, so that two changes at once never lose the first. */
  #enqueue(write: () => Promise<unknown>): Promise<void> {
    const written = this.#writes.catch(() => {}).then(async () => void (await write()));
    this.#writes = written;
    return written;
  }

  #changed(key: string, value: unknown): string {
    let settings: Settings;
    try {
      settings = this.readSync();
    } catch (error) {
      // A file that only cannot be read just now still holds everything.
      const { code } = error as NodeJS.ErrnoException;
      if (code !== undefined && code !== "ENOENT") throw error;
      settings = {};
    }
    const names = key.split(".");
    const last = names.pop() as string;
    let owner = settings;
    for (const name of names) {
      if (!isRecord(owner[name])) owner[name] = {};
      owner = owner[name] as Settings;
    }
    if (value === undefined) delete owner[last];
    else owner[last] = value;
    return JSON.stringify(settings, null, 2);
  }
}
