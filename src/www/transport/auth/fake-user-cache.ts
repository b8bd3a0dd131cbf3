/*
 * Keeps the credentials of an anonymous user in local storage together with the time of saving,
 * and gives them back until they are too old.
 */
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import type { Credentials } from "#www/transport/proxy/channel-service.ts";

const storageKey = "requestFakeUserLastTime";
/**
 * Milliseconds: 7 * 24 * 60 * 60 * 1000.
 */
const lifetime = 604800000;

interface FakeUserEntry {
  /** Milliseconds. */
  timestamp: number;
  credentials: Credentials;
}

/** An anonymous user keeps their identity for a week. */
export function getFakeUserCredentials(): Credentials | undefined {
  const entry = safeLocalStorage.getJsonItem<FakeUserEntry>(storageKey);
  // No entry and an outdated one look the same to the caller. The outdated one is not removed; the
  // next save overwrites it.
  return entry && Date.now() - entry.timestamp < lifetime ? entry.credentials : undefined;
}

export function saveFakeUserCredentials(credentials: Credentials): void {
  // Saving starts the week anew, while reading does not prolong it.
  safeLocalStorage.setJsonItem<FakeUserEntry>(storageKey, { timestamp: Date.now(), credentials });
}

export const clearFakeUserCredentials = (): void => safeLocalStorage.removeItem(storageKey);
