/*
 * Represents a refused request that was answered with a response status, keeping the whole answer
 * for callers. It is built directly by `assertResponseStatus`, or through `create`, which works
 * out the status and code itself. Retrying depends on the status, and the wait comes from the
 * answer's error information.
 */
import { createHandler } from "#shared/errors/create-handler.ts";
import { ResponseStatus, type WireAnswer } from "#shared/protocol/status.ts";
import { nameOfValue } from "#www/transport/socket/name-of-value.ts";
import type { ResponseCode } from "#www/transport/socket/response-code.ts";
import { responseStatusToCode, retryableResponseStatuses } from "./response-status-codes.ts";
import { StatusError, type StatusErrorDetails, type StatusErrorVisitor } from "./status-error.ts";

/**
 * Both a missing answer and an answer without `Status` read as `SUCCESS`; a status of 0 is kept,
 * since `??` replaces only null and undefined.
 */
export const getResponseStatus = (answer: WireAnswer | undefined): number => answer?.Status ?? ResponseStatus.SUCCESS;

/** A refused request other than `push`. */
export class ResponseError extends StatusError {
  static readonly ResponseStatus = ResponseStatus;
  static readonly handleStatus = createHandler(
    ResponseStatus,
    (callback: (error: ResponseError) => void, name): StatusErrorVisitor<ResponseError> => ({
      error: ResponseError,
      status: ResponseStatus[name],
      callback,
    }),
  );
  readonly response: WireAnswer | undefined;

  constructor(status: number, code: ResponseCode, { response, transportInfo, method }: StatusErrorDetails = {}) {
    super(status, code, {
      ...transportInfo,
      details: response?.Details,
      requestId: response?.RequestId,
      errorInfos: response?.ErrorInfos,
      errorInfo: response?.ErrorInfo,
      status,
      humanizedStatus: nameOfValue(ResponseStatus, status),
      code,
      method,
    });
    this.response = response;
  }

  /**
   * The caller has already decided that the request failed, as no status is checked here: if
   * neither source has one, the error carries `SUCCESS` and OK.
   */
  static create(
    response: WireAnswer | undefined,
    statusSource?: WireAnswer,
    transportInfo?: StatusErrorDetails["transportInfo"],
    method?: string,
  ): ResponseError {
    // The status of `statusSource` comes first, so the error can take its status from one object
    // and its details from another.
    const status = statusSource?.Status ?? getResponseStatus(response);
    return new ResponseError(status, responseStatusToCode(status), { response, transportInfo, method });
  }

  override shouldRetry(): boolean {
    return retryableResponseStatuses.has(this.status);
  }

  /** Seconds that the backend asks to wait. */
  getRetryAfter(): number | undefined {
    return this.response?.ErrorInfo?.RetryAfter;
  }
}
