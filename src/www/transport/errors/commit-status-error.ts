/*
 * Wraps a refused push answer as an error that keeps the status, the code and the rate limit, and
 * puts the rest of the answer into the log fields. Callers can select it by status through
 * `handleStatus`.
 */
import { createHandler } from "#shared/errors/create-handler.ts";
import type { PushAnswer } from "#shared/protocol/requests.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { nameOfValue } from "#www/transport/socket/name-of-value.ts";
import type { ResponseCode } from "#www/transport/socket/response-code.ts";
import { retryableCommitStatuses } from "./commit-status-codes.ts";
import { StatusError, type StatusErrorDetails, type StatusErrorVisitor } from "./status-error.ts";

/** A message that the backend did not commit. */
export class CommitStatusError extends StatusError {
  static readonly CommitStatus = CommitStatus;
  /**
   * Each visitor built here pairs this class with the number behind a status name;
   * `StatusError.accept` compares that number with the status of the error.
   */
  static readonly handleStatus = createHandler(
    CommitStatus,
    (callback: (error: CommitStatusError) => void, name): StatusErrorVisitor<CommitStatusError> => ({
      error: CommitStatusError,
      status: CommitStatus[name],
      callback,
    }),
  );
  readonly rateLimit: PushAnswer["RateLimit"];

  constructor(status: number, code: ResponseCode, { response, transportInfo }: StatusErrorDetails<PushAnswer> = {}) {
    // The connection fields are spread first, so the fields of the answer win where names
    // coincide.
    super(status, code, {
      ...transportInfo,
      details: response?.Details,
      requestId: response?.RequestId,
      errorInfo: response?.ErrorInfos,
      status,
      humanizedStatus: nameOfValue(CommitStatus, status),
      code,
    });
    this.rateLimit = response?.RateLimit;
  }

  override shouldRetry(): boolean {
    // Decided by the status, because the code is too coarse: several statuses share one.
    return retryableCommitStatuses.has(this.status);
  }
}
