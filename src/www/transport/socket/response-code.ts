/*
 * Lists the response codes and finds a name for a number. Three names share 500, and the lookup
 * takes the last, so 500 shows as MAX_RESPONSE_ERROR.
 */
import { nameOfValue } from "./name-of-value.ts";

export const ResponseCode = {
  OK: 200,
  BAD_REQUEST: 400,
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_EXISTS_SERVICE: 404,
  REQUEST_TIMEOUT: 408,
  TOO_MANY_REQUESTS: 429,
  INTERNAL_ERROR: 500,
  NOT_IMPLEMENTED: 501,
  BAD_GATEWAY: 502,
  SERVICE_UNAVAILABLE: 503,
  BANDWIDTH_LIMIT_EXCEEDED: 500,
  MAX_RESPONSE_ERROR: 500,
} as const;
export type ResponseCode = (typeof ResponseCode)[keyof typeof ResponseCode];

export const getResponseCodeName = (code: number): string | undefined => nameOfValue(ResponseCode, code);
