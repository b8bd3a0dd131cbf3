/*
 * Maps the errors of the socket layers to `BackendError` and its subclasses, adding the
 * connection, request id and method to the log fields. The class chosen matters to callers: lost
 * connections, missing connections and timeouts become retryable, while malformed or unknown
 * failures do not.
 */
import { RequestTimeoutError } from "#shared/errors/transport-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import {
  ConnectionClosedError,
  getErrorMessage,
  MalformedPacketError,
  TransportNotReadyError,
} from "#www/transport/socket/socket-errors.ts";
import { BackendError } from "./backend-error.ts";
import {
  BackendNotReadyError,
  ConnectionFailedError,
  MalformedResponseError,
  TransportRequestTimeoutError,
} from "./connection-errors.ts";
import type { TransportInfo } from "./status-error.ts";

/** Turns what the socket layers throw into the one family of errors that callers know. */
export function toBackendError(
  error: unknown,
  transportInfo: TransportInfo,
  requestId?: string,
  method?: string,
): BackendError {
  // An error that is already converted comes back as the same object, so converting twice is
  // harmless, but the connection fields given here are not added to it.
  if (error instanceof BackendError) return error;
  // The original stack is passed on, so that the log points to where the failure arose and not to
  // this conversion.
  const stack = error instanceof Error ? error.stack : undefined;
  // `extra` is spread last, so data carried by a timeout error replaces `requestId` or a
  // connection field of the same name.
  const fields = (extra?: object): LogOptions => ({
    source: "backend",
    method,
    additional: { ...transportInfo, requestId, ...extra },
  });
  if (error instanceof MalformedPacketError)
    return new MalformedResponseError(fields({ details: error.details }), stack);
  if (error instanceof ConnectionClosedError) {
    return new ConnectionFailedError(error.closeCode, error.closeReason, fields(), stack);
  }
  if (error instanceof TransportNotReadyError) {
    return new BackendNotReadyError(error.closeCode, error.closeReason, fields({ details: error.message }), stack);
  }
  if (error instanceof RequestTimeoutError) {
    return new TransportRequestTimeoutError(fields(error.data as object | undefined), stack);
  }
  return new BackendError("Unknown", fields({ details: getErrorMessage(error) }), stack);
}
