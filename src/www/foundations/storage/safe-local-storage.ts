/*
 * Wraps localStorage so that callers can read and write without first asking whether it is there.
 * Every access goes through one getter, which yields nothing when the availability test has
 * failed; reads then give their fallback and writes do nothing. Errors from JSON work go to a
 * logger that is shared by the module and silent until one is set.
 */
import { noop } from "#shared/values/values.ts";
import { type StorageAvailability, storageAvailability } from "./storage-availability.ts";

let logError: (error: unknown) => void = noop;

/**
 * The arrow looks logError up when an error occurs, so a logger set later is still used.
 */
const availability: StorageAvailability = storageAvailability(globalThis, error => logError(error));

/** The one way to page storage: harmless defaults where it is missing or refuses to write. */
export class SafeLocalStorage {
  static setLogger(logger: (error: unknown) => void): void {
    logError = logger;
  }

  get length(): number {
    return this.#storage?.length ?? 0;
  }

  key(index: number): string | null {
    return this.#storage?.key(index) ?? null;
  }

  getItem(key: string): string | null;
  getItem<T>(key: string, fallback: T): string | T;
  getItem<T>(key: string, fallback: T | null = null): string | T | null {
    // Only a missing key or storage gives the fallback; a stored empty text is returned as it is.
    return this.#storage?.getItem(key) ?? fallback;
  }

  /** A key that is missing reads as 0, as an empty text does. */
  getNumberItem(key: string, fallback: number): number {
    if (!this.#storage) return fallback;
    const value = Number(this.#storage.getItem(key));
    return Number.isNaN(value) ? fallback : value;
  }

  getJsonItem<T>(key: string): T | null;
  getJsonItem<T>(key: string, fallback: T): T;
  getJsonItem<T>(key: string, fallback: T | null = null): T | null {
    const text = this.getItem(key);
    if (text === null) return fallback;
    try {
      // A stored "null" parses to null and so gives the fallback too.
      return (JSON.parse(text) as T | null) ?? fallback;
    } catch (error) {
      logError(error);
      return fallback;
    }
  }

  setItem(key: string, value: string): void {
    this.#storage?.setItem(key, value);
  }

  /** An updater gets the stored value, or null. */
  setJsonItem<T>(key: string, value: T | ((current: T | null) => T)): void {
    // Without storage an updater is not even called.
    if (!this.#storage) return;
    try {
      // A function is always taken for an updater.
      const next = typeof value === "function" ? (value as (current: T | null) => T)(this.getJsonItem<T>(key)) : value;
      this.#storage.setItem(key, JSON.stringify(next));
    } catch (error) {
      logError(error);
    }
  }

  removeItem(key: string): void {
    this.#storage?.removeItem(key);
  }

  clear(): void {
    this.#storage?.clear();
  }

  get #storage(): Storage | undefined {
    return availability.notAvailable ? undefined : globalThis.localStorage;
  }
}

export const safeLocalStorage = new SafeLocalStorage();
