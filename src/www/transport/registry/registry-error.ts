/*
 * Reads failures of backend calls and converts them into errors the app can handle. The readers
 * work in layers: `isHttpError` sorts out cancellations, `getErrorBody` accepts a proper error
 * body, and the code functions look inside it. `toRegistryApiError` builds a general error from
 * the same pieces, and the two subclasses at the end stand for particular codes.
 */
import { type AxiosError, isAxiosError, isCancel } from "axios";
import { AppError } from "#shared/errors/loggable-error.ts";
import type { RegistryErrorBody } from "#shared/protocol/registry-records.ts";
import { isHttpErrorStatus, isObject, isString } from "#shared/values/values.ts";

export interface RegistryErrorFields {
  text?: string | undefined;
  code?: string | undefined;
  source?: string | undefined;
  /** HTTP status. */
  status?: number | undefined;
}

export class RegistryApiError extends AppError {
  readonly text: string;
  readonly code: string;
  readonly source: string | undefined;
  readonly status: number | undefined;

  /**
   * The defaults apply to fields that are missing or undefined, so `text` and `code` are strings
   * on every instance, while `source` and `status` may stay undefined.
   */
  constructor({ text = "RegistryAPI Error", code = "unknown", source, status }: RegistryErrorFields = {}) {
    super(text);
    this.text = text;
    this.code = code;
    this.source = source;
    this.status = status;
  }

  /** A refused call may pass on another try, a broken server was tried often enough by the HTTP client. */
  shouldRetry(): boolean {
    // Status 403 gives true; 200, 500 and a missing status give false, so a failure without an
    // answer is not retried here.
    return this.status !== undefined && this.status > 200 && this.status < 500;
  }
}

/** Failure of the HTTP client that is no cancellation. */
export const isHttpError = (error: unknown): error is AxiosError => isAxiosError(error) && !isCancel(error);

export function getErrorBody(error: unknown): RegistryErrorBody["data"] | undefined {
  if (!isHttpError(error)) return undefined;
  const body = error.response?.data as RegistryErrorBody | undefined;
  // A body counts if it says `error` and carries a record in `data`. Anything else, such as a
  // proxy's HTML page, reads as no body.
  return isObject(body) && body.status === "error" && isObject(body.data) ? body.data : undefined;
}

export function getRegistryErrorCode(error: unknown): string | undefined {
  const code = getErrorBody(error)?.code;
  // A code that is not a string is treated as absent; `getAuthErrorCode` reads the records that
  // sign-ins put there.
  return isString(code) ? code : undefined;
}

export const isRegistryErrorCode = (error: unknown, code: string): boolean => getRegistryErrorCode(error) === code;

/** Refused sign-ins put a record with an `errorCode` of their own where others have a text. */
export function getAuthErrorCode(error: unknown): string | undefined {
  const code: unknown = isHttpError(error) && (error.response?.data as { data?: { code?: unknown } })?.data?.code;
  const inner = isObject(code) && "errorCode" in code ? code.errorCode : undefined;
  return isString(inner) ? inner : undefined;
}

export function toRegistryApiError(error: unknown): RegistryApiError {
  const http = isHttpError(error) ? error : undefined;
  const status = http?.response?.status;
  const body = getErrorBody(error);
  const message = error instanceof Error ? error.message : String(error);
  const hasAnswer = status !== undefined && isHttpErrorStatus(status);
  // An error status with both code and text in its body keeps them; if either is missing, both
  // fall back to the constructor's defaults. Without such a status the client's own code and
  // message are used, for example `ERR_NETWORK` and "Network Error".
  const fields = hasAnswer ? (body?.code && body.text ? body : {}) : { code: http?.code, text: message };
  // `status` comes last so that the HTTP status holds, whatever the body contains.
  const converted = new RegistryApiError({ ...fields, status });
  // The stack of the original error is kept, so that logs point to the failed call and not to this
  // conversion.
  if (error instanceof Error && error.stack) converted.stack = error.stack;
  return converted;
}

export class PrivacyBlockedChatCreationError extends RegistryApiError {
  static readonly code = "blocked_by_privacy_settings";
  /**
   * Meant for the HTTP client's error, whose body holds the code. Test that first, then wrap it
   * with the constructor.
   */
  static errorIs = (error: unknown): boolean => isRegistryErrorCode(error, PrivacyBlockedChatCreationError.code);
  readonly i18nKey = "error.message_privacy_blocked";

  constructor(error: unknown) {
    const { code } = PrivacyBlockedChatCreationError;
    // Code and text are fixed, so the conversion is used for nothing but the HTTP status, which
    // `shouldRetry` needs.
    super({ code, text: "Chat creation blocked by privacy", status: toRegistryApiError(error).status });
  }
}

/**
 * Follows the same pattern: `errorIs` recognises the raw failure by its code, and the constructor
 * keeps its status.
 */
export class TokenNotFoundError extends RegistryApiError {
  static readonly code = "token_not_found";
  static errorIs = (error: unknown): boolean => isRegistryErrorCode(error, TokenNotFoundError.code);

  constructor(error: unknown) {
    super({ code: TokenNotFoundError.code, text: "Token not found", status: toRegistryApiError(error).status });
  }
}
