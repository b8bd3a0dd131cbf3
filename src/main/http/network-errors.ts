/*
 * Sorts HTTP statuses into error classes that carry the status, so that a caller can tell a
 * refused request from a failed server by class.
 */
import { BaseAppError } from "#shared/errors/base-app-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";

export class AppNetworkError extends BaseAppError {
  readonly statusCode: number | undefined;

  constructor(message = "AppNetwork Error", statusCode?: number, loggerFields?: LogOptions, stack?: string) {
    super(message, loggerFields, stack);
    this.statusCode = statusCode;
  }
}

export class ClientError extends AppNetworkError {}
export class ServerError extends AppNetworkError {}

export function errorForStatus(status: number): AppNetworkError | undefined {
  if (status === 200) return undefined;
  // The 500 test comes first because 503 is also at least 400: 503 gives ServerError, 404
  // ClientError, 302 plain AppNetworkError.
  const Failure = status >= 500 ? ServerError : status >= 400 ? ClientError : AppNetworkError;
  return new Failure("The error was not sent", status);
}
