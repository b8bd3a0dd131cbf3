/*
 * Translates response statuses into response codes and lists the statuses after which a request
 * may be repeated.
 */
import { ResponseStatus } from "#shared/protocol/status.ts";
import { ResponseCode } from "#www/transport/socket/response-code.ts";

const codes: Readonly<Record<number, ResponseCode>> = {
  [ResponseStatus.SUCCESS]: ResponseCode.OK,
  [ResponseStatus.MISCONFIGURATION]: ResponseCode.INTERNAL_ERROR,
  [ResponseStatus.ACCESS_DENIED]: ResponseCode.FORBIDDEN,
  [ResponseStatus.UNAUTHORIZED]: ResponseCode.UNAUTHORIZED,
  [ResponseStatus.ENTITY_NOT_FOUND]: ResponseCode.NOT_EXISTS_SERVICE,
  [ResponseStatus.INTERNAL_ERROR]: ResponseCode.BAD_GATEWAY,
  [ResponseStatus.OVERLOAD]: ResponseCode.BANDWIDTH_LIMIT_EXCEEDED,
};

/**
 * An unlisted status becomes `NOT_IMPLEMENTED`, so it counts as a failure in
 * `assertResponseStatus`.
 */
export const responseStatusToCode = (status: number): ResponseCode => codes[status] ?? ResponseCode.NOT_IMPLEMENTED;

/**
 * Refused access, missing authorization and missing entities are left out, so errors with those
 * statuses answer false to `shouldRetry`.
 */
export const retryableResponseStatuses: ReadonlySet<number> = new Set([
  ResponseStatus.MISCONFIGURATION,
  ResponseStatus.INTERNAL_ERROR,
  ResponseStatus.OVERLOAD,
]);
