import { BaseError } from "./base-error.ts";

export class TransportError extends BaseError {
  constructor(message: string, stack?: string) {
    super(`TransportError, ${message}`, stack);
  }
}

export class RequestTimeoutError extends TransportError {
  constructor(
    stack?: string,
    readonly data?: unknown,
  ) {
    super("Request timeout", stack);
  }
}

export class RateLimitError extends BaseError {
  constructor(message: string, stack?: string) {
    super(`RateLimitError, ${message}`, stack);
  }
}
