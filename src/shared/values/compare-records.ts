type Fields = Readonly<Record<string, unknown>>;

/** An expected list stands for any of its entries. */
const fits = (value: unknown, expected: unknown): boolean =>
  value === expected || (Array.isArray(expected) && expected.includes(value));

/** Asks what has changed between two records, as between a component's properties. */
export function compareRecords<T extends object>(next: T | undefined, previous: T | undefined) {
  const [newer, older] = [(next ?? {}) as Fields, (previous ?? {}) as Fields];
  const differs = (key: string) => newer[key] !== older[key];
  let isChanged: boolean | undefined;
  const tester = {
    changed(): boolean {
      isChanged ??= tester.changedExclude();
      return isChanged;
    },
    changedOneOf: (...keys: (keyof T & string)[]): boolean => next !== previous && keys.some(differs),
    changedExclude: (...keys: (keyof T & string)[]): boolean =>
      Object.keys(newer).some(key => !(keys as string[]).includes(key) && differs(key)),
    changedFrom: (key: keyof T & string, from: unknown, ...to: [unknown?]): boolean =>
      differs(key) && fits(older[key], from) && (to.length === 0 || fits(newer[key], to[0])),
    changedTo: (key: keyof T & string, to: unknown, ...from: [unknown?]): boolean =>
      differs(key) && fits(newer[key], to) && (from.length === 0 || fits(older[key], from[0])),
    value: <Key extends keyof T>(key: Key): T[Key] | undefined => next?.[key],
    match(pattern: Partial<Record<keyof T & string, unknown>>, { wasChanged = false } = {}): boolean {
      const keys = Object.keys(pattern) as (keyof T & string)[];
      return keys.every(key => fits(newer[key], pattern[key])) && (!wasChanged || tester.changedOneOf(...keys));
    },
    hash: (): T | undefined => (tester.changed() ? next : previous),
  };
  return tester;
}
