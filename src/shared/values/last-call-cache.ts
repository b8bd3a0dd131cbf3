const UNSET = Symbol("unset");

export class MemoCache {
  static readonly UNSET: typeof UNSET = UNSET;
  protected lastArgs: readonly unknown[] | undefined;

  static isDefined(value: unknown): boolean {
    return value !== UNSET;
  }

  reset(args: readonly unknown[]): void {
    this.lastArgs = args;
  }
}

/** Remembers the result of one call, by its arguments. */
export class LastCallCache<Result> extends MemoCache {
  readonly #isEqual: (a: unknown, b: unknown) => boolean;
  #value: Result | typeof UNSET = UNSET;

  constructor(isEqual: (a: unknown, b: unknown) => boolean = Object.is) {
    super();
    this.#isEqual = isEqual;
  }

  override reset(args: readonly unknown[]): void {
    super.reset(args);
    this.#value = UNSET;
  }

  update(value: Result): void {
    this.#value = value;
  }

  get(): Result | typeof UNSET {
    return this.#value;
  }

  compare(args: readonly unknown[]): boolean {
    const { lastArgs } = this;
    return lastArgs?.length === args.length && args.every((value, index) => this.#isEqual(lastArgs[index], value));
  }
}
