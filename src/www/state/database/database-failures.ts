import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isQuotaExceededError } from "./idb-error.ts";
import { messengerDatabase } from "./messenger-database.ts";

/**
 * The client works on without its database: whatever is wrong with it concerns every later use too, so it is told once.
 * A full disk ends the writing.
 */
export function handleDatabaseFailure(error: unknown, method: string): void {
  if (isQuotaExceededError(error)) {
    messengerDatabase.isFull = true;
    messengerDatabase.lock();
  }
  if (messengerDatabase.isFailureReported) return;
  messengerDatabase.isFailureReported = true;
  logAppError(error, { level: "warn", source: "messengerIDB", method });
}

/** Writes in the background. Without a database that takes it, nothing happens. */
export function writeInBackground(method: string, write: () => Promise<unknown>): Promise<unknown> {
  if (messengerDatabase.status === "error" || messengerDatabase.isFull) return Promise.resolve();
  return write().catch(error => handleDatabaseFailure(error, method));
}
