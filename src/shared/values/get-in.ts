type Key = string | number | undefined;

/** Follows the keys as long as there is something to follow; the default stands in for null too. */
export function getIn<T = unknown>(source: unknown, path: readonly Key[], fallback?: T): T | undefined {
  let value = source;
  for (const key of path) {
    if (value === null || value === undefined) break;
    if (key !== undefined) value = (value as Record<string | number, unknown>)[key];
  }
  return (value ?? fallback) as T | undefined;
}
