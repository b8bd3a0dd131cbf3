/*
 * Gives the installation a numeric id and keeps it in a file of the given folder. A stored id that
 * passes the check is returned; otherwise a new one is made, written and returned. Errors of
 * reading and writing go to the log and never to the caller.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

interface DeviceIdLog {
  debug(...values: unknown[]): void;
  info(...values: unknown[]): void;
  warn(...values: unknown[]): void;
}

/**
 * Needs 17 to 20 digits, no leading zero, and last ten digits that are a past time in seconds:
 * 12345671700000000 passes, and a line break at its end would make it fail.
 */
function isValidDeviceId(text: string): boolean {
  return /^[1-9]\d{16,19}$/.test(text) && Number(text.slice(-10)) < Math.floor(Date.now() / 1000);
}

/** Never starts with fewer than seven random digits: a shorter id would fail the check at the next start. */
function createDeviceId(): string {
  // A random 0 gives 1000000, and with the ten digits of seconds that makes 17, the shortest
  // length accepted.
  const random = 1_000_000 + Math.floor(Math.random() * (1_000_000_000 - 1_000_000));
  return `${random}${String(Date.now()).slice(0, 10)}`;
}

export function getDeviceId(folder: string, log: DeviceIdLog): string {
  const path = join(folder, ".deviceId");
  try {
    const stored = readFileSync(path, "utf8");
    if (isValidDeviceId(stored)) {
      log.debug(`DeviceID: ${stored}`);
      return stored;
    }
    log.warn(`Staging user id file exists, but content was invalid: ${stored.slice(0, 100)}`);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== "ENOENT") {
      log.warn(`Couldn't read staging user ID, creating a blank one: ${error}`);
    }
  }
  const created = createDeviceId();
  log.info(`Generated new staging user ID: ${created}`);
  try {
    // If this fails, the id holds for this run only and the next start makes another.
    writeFileSync(path, created);
  } catch (error) {
    log.warn(`Couldn't write out staging user ID: ${error}`);
  }
  return created;
}
