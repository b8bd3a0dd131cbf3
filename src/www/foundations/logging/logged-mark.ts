/**
 * Stores a flag on the error object itself, under a symbol private to the module and hidden from
 * enumeration; only Error instances are read back.
 */
const loggedMark = Symbol("logged");

/** Once set, the mark stays. */
export function markLogged(error: object, isLogged: boolean): void {
  if (!Object.hasOwn(error, loggedMark)) Object.defineProperty(error, loggedMark, { value: isLogged });
}

export const isLogged = (value: unknown): boolean | undefined =>
  value instanceof Error ? (value as { [loggedMark]?: boolean })[loggedMark] : undefined;
