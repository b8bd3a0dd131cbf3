/*
 * Translates a refusal by the push service into the errors that callers already handle for
 * ordinary answers: one form for requests, one for commits. Each looks up a status for the proxy's
 * code, falls back to a general failure, and wraps a small substitute answer.
 */
import { ProxyStatusCode } from "#shared/protocol/push-frame.ts";
import { CommitStatus, ResponseStatus, type WireAnswer } from "#shared/protocol/status.ts";
import { commitStatusToResponseCode } from "#www/transport/errors/commit-status-codes.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { responseStatusToCode } from "#www/transport/errors/response-status-codes.ts";
import type { TransportInfo } from "#www/transport/errors/status-error.ts";
import type { ProxyStatusError } from "./push-errors.ts";

/**
 * No answer came from the backend, so one is made up with the request's id and the proxy's code as
 * its details.
 */
const toResponse = ({ errorCode }: ProxyStatusError, requestId: string): WireAnswer => ({
  RequestId: requestId,
  Details: `proxy status error, code ${errorCode}`,
});

const responseStatuses: Readonly<Record<number, number>> = {
  [ProxyStatusCode.SUCCESS]: ResponseStatus.SUCCESS,
  [ProxyStatusCode.BACKEND_NOT_FOUND]: ResponseStatus.ENTITY_NOT_FOUND,
};

export function proxyStatusToResponseError(
  error: ProxyStatusError,
  transportInfo: TransportInfo,
  requestId: string,
  method: string,
): ResponseError {
  // BACKEND_NOT_FOUND becomes ENTITY_NOT_FOUND; a code missing from the table becomes
  // INTERNAL_ERROR.
  const status = responseStatuses[error.errorCode] ?? ResponseStatus.INTERNAL_ERROR;
  const response = toResponse(error, requestId);
  return new ResponseError(status, responseStatusToCode(status), { response, transportInfo, method });
}

const commitStatuses: Readonly<Record<number, number>> = {
  [ProxyStatusCode.SUCCESS]: CommitStatus.FULLY_COMMITTED,
  [ProxyStatusCode.BACKEND_NOT_FOUND]: CommitStatus.NOT_FOUND,
};

export function proxyStatusToCommitStatusError(
  error: ProxyStatusError,
  transportInfo: TransportInfo,
  requestId: string,
): CommitStatusError {
  // Here a code missing from the table counts as UNCOMMITTED, so an unknown refusal is not taken
  // for a commit that went through.
  const status = commitStatuses[error.errorCode] ?? CommitStatus.UNCOMMITTED;
  const response = toResponse(error, requestId);
  return new CommitStatusError(status, commitStatusToResponseCode(status), { response, transportInfo });
}
