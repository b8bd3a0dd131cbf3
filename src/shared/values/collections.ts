export const arraysEqual = (a: readonly unknown[], b: readonly unknown[]): boolean =>
  a === b || (a.length === b.length && a.every((value, index) => value === b[index]));

export const uniqueValues = <T>(list: readonly T[]): T[] => [...new Set(list)];

export const isOneOfNonEmpty = (text: string, list: readonly string[]): boolean =>
  text.trim() !== "" && list.includes(text);

export function getOrCreate<K, V>(map: Map<K, V>, key: K, create: (key: K) => V): V {
  const known = map.get(key);
  if (known !== undefined) return known;
  const created = create(key);
  map.set(key, created);
  return created;
}

export interface ListDifference<T> {
  added: T[];
  removed: T[];
  unchanged: T[];
}

/** How often a value stands in a list counts. */
export function diffLists<T>(previous: readonly T[], next: readonly T[]): ListDifference<T> {
  const counts = new Map<T, number>();
  const count = (list: readonly T[], index: number, change: number) => {
    if (index >= list.length) return;
    const value = list[index] as T;
    counts.set(value, (counts.get(value) ?? 0) + change);
  };
  for (let index = 0; index < Math.max(previous.length, next.length); index++) {
    count(previous, index, -1);
    count(next, index, 1);
  }
  const pick = (fits: (change: number) => boolean) =>
    [...counts].filter(([, change]) => fits(change)).map(([value]) => value);
  return {
    added: pick(change => change > 0),
    removed: pick(change => change < 0),
    unchanged: pick(change => change === 0),
  };
}

/** The list with the item at `from` moved to `to`; as it was when either is not in it. */
export function moveItem<Item>(items: readonly Item[], from: number, to: number): Item[] {
  const moved = [...items];
  if (from >= 0 && to >= 0) moved.splice(to, 0, ...moved.splice(from, 1));
  return moved;
}
