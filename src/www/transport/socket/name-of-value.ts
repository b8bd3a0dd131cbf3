/** The name that logs show for a number; of several names for one number, the last. */
export function nameOfValue(table: Readonly<Record<string, unknown>>, value: unknown): string | undefined {
  return Object.keys(table).findLast(name => table[name] === value);
}
