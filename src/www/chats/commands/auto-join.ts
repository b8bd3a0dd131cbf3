import { generateRandomId } from "#shared/random/random-id.ts";
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";

const storageKey = "autoJoin";

/** Notes that the user wants to join once signed in; the sign-in brings the answer back to `takeAutoJoin`. */
export function rememberAutoJoin(inviteHash: string): string {
  const hash = generateRandomId();
  safeLocalStorage.setItem(storageKey, `${hash}:${inviteHash}`);
  return hash;
}

export function takeAutoJoin(inviteHash: string, autoJoinHash: string): boolean {
  const isWanted = safeLocalStorage.getItem(storageKey) === `${autoJoinHash}:${inviteHash}`;
  if (isWanted) {
    safeLocalStorage.removeItem(storageKey);
  }
  return isWanted;
}
