type Listener<Args extends unknown[]> = (...args: Args) => void;

/** Listeners per event name. `Events` maps each name to the list of its arguments. */
export class NamedEventEmitter<Events extends { [Name in keyof Events]: unknown[] } = Record<string, unknown[]>> {
  readonly #listeners = new Map<keyof Events, Listener<never>[]>();

  addListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): void {
    this.#listeners.set(name, [...(this.#listeners.get(name) ?? []), listener]);
  }

  removeListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): void {
    const rest = this.#listeners.get(name)?.filter(other => other !== listener);
    if (rest?.length) this.#listeners.set(name, rest);
    else this.#listeners.delete(name);
  }

  removeAllListeners(name?: keyof Events): void {
    if (name === undefined) this.#listeners.clear();
    else this.#listeners.delete(name);
  }

  /** Calls who listened when the emit began. An exception of a listener ends it and reaches the caller. */
  emit<Name extends keyof Events>(name: Name, ...args: Events[Name]): void {
    for (const listener of this.#listeners.get(name) ?? []) (listener as Listener<Events[Name]>)(...args);
  }
}
