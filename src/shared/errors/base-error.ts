export type ErrorClass<E> = abstract new (...args: never[]) => E;

export interface ErrorVisitor<E extends BaseError = BaseError> {
  readonly error: ErrorClass<E>;
  callback(error: E): void;
}

/** Root of all failures that leave a module. Handlers pick them by class, never by message. */
export class BaseError extends Error {
  constructor(message: string, stack?: string) {
    super(message);
    if (stack) this.stack = stack;
  }

  static handle<E extends BaseError>(this: ErrorClass<E>, callback: (error: E) => void): ErrorVisitor<E> {
    return { error: this, callback };
  }

  static is<E>(this: ErrorClass<E>, value: unknown): value is E {
    return value instanceof this;
  }

  accept(visitor: ErrorVisitor): void {
    if (this instanceof visitor.error) visitor.callback(this);
  }
}
