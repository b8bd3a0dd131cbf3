/** Keeps a key true for as long as one of the predicates registered for it holds. */
export class ConditionHolder {
  private readonly conditions = new Map<string, Set<() => boolean>>();

  add(key: string, condition: () => boolean): void {
    const known = this.conditions.get(key);
    if (known) known.add(condition);
    else this.conditions.set(key, new Set([condition]));
  }

  remove(key: string, condition: () => boolean): boolean {
    const known = this.conditions.get(key);
    if (!known) return false;
    const removed = known.delete(condition);
    if (known.size === 0) this.conditions.delete(key);
    return removed;
  }

  removeHolder(key: string): void {
    this.conditions.delete(key);
  }

  get(key: string): boolean {
    for (const condition of this.conditions.get(key) ?? []) {
      if (condition()) return true;
    }
    return false;
  }
}
