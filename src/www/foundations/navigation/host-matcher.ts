export interface HostEntry<Id, Additionals> {
  id: Id;
  additionals?: Additionals;
  /** Any of them accepts; absent ones are skipped. */
  regexps: readonly (RegExp | undefined)[];
}

export interface HostMatch<Id, Additionals> {
  id: Id;
  additionals: Additionals | undefined;
}

/** Ids by the addresses they stand for; the one that was added first wins. */
export class HostMatcher<Id, Additionals = unknown> {
  readonly #entries = new Map<Id, HostEntry<Id, Additionals>>();

  add(entry: HostEntry<Id, Additionals>): void {
    this.#entries.set(entry.id, entry);
  }

  match(value: string): HostMatch<Id, Additionals> | undefined;
  match<Fallback>(value: string, fallback: Fallback): HostMatch<Id, Additionals> | Fallback;
  match(value: string, fallback?: unknown) {
    for (const { id, additionals, regexps } of this.#entries.values()) {
      if (regexps.some(pattern => pattern?.test(value))) return { id, additionals };
    }
    return fallback;
  }

  get(id: Id): HostEntry<Id, Additionals> | undefined {
    return this.#entries.get(id);
  }

  clear(): void {
    this.#entries.clear();
  }
}
