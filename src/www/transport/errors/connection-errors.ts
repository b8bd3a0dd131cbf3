import type { LogOptions } from "#shared/logging/log-options.ts";
import { getCloseCodeName } from "#www/transport/socket/close-code.ts";
import { BackendError } from "./backend-error.ts";

/** For failures that the retry function may always repeat. */
export class RetryableError extends BackendError {
  override shouldRetry(): boolean {
    return true;
  }
}

/** A request without an answer in time. */
export class TransportRequestTimeoutError extends RetryableError {
  constructor(loggerFields?: LogOptions, stack?: string) {
    super("Request timeout", loggerFields, stack);
  }
}

/** The connection failed, or was lost while a request was under way. */
export class ConnectionFailedError extends RetryableError {
  constructor(
    readonly closeCode: number,
    readonly closeReason: string,
    loggerFields?: LogOptions,
    stack?: string,
  ) {
    super("Connection failed", loggerFields, stack);
  }
}

/** A request made while no connection stands. */
export class BackendNotReadyError extends RetryableError {
  constructor(
    readonly code: number,
    readonly reason = "",
    loggerFields?: LogOptions,
    stack?: string,
  ) {
    const additional = { ...loggerFields?.additional, humanizedCloseCode: getCloseCodeName(code), code, reason };
    super("Transport not ready", { ...loggerFields, additional }, stack);
  }
}

/** An answer or a frame that could not be read. */
export class MalformedResponseError extends BackendError {
  constructor(loggerFields?: LogOptions, stack?: string) {
    super("Malformed response", loggerFields, stack);
  }
}
