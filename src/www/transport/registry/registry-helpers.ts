/*
 * Serves the request stages and the transport with logging, request ids, cancellation and session
 * renewal. An error is first reduced to log fields, then goes to the debug log if it is a
 * cancellation and to the error log otherwise. Renewal logs the same fields and either resolves or
 * rethrows the error that led to it, so a caller needs no second error path.
 */
import axios, { isCancel } from "axios";
import type { CancelToken } from "#shared/async/cancellation.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import { isObject } from "#shared/values/values.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAuthErrorCode, isHttpError } from "./registry-error.ts";
import type { StagedRequestConfig } from "./request-config.ts";

export const registryLogger = createDebugLogger("RegistryApi");

export function logRegistryError(error: unknown, fields: LogOptions): void {
  // A cancellation is expected, so it is kept out of `logAppError`.
  if (isCancel(error)) registryLogger("%o", error);
  else logAppError(error, fields);
}

type ErrorData = { code?: unknown; message?: string; text?: string };

/** Log fields of a failed HTTP request; nothing of its headers or body. */
export function getHttpErrorDetails(error: unknown): LogOptions {
  if (!isHttpError(error)) return {};
  const data = (error.response?.data as { data?: ErrorData } | undefined)?.data;
  const config = error.config as StagedRequestConfig | undefined;
  return {
    type: "network",
    message: data?.message ?? String(error.response?.status),
    additional: {
      url: config?.url,
      method: config?.method,
      status: error.response?.status,
      code: data?.code ?? error.code,
      errorCode: getAuthErrorCode(error) ?? "",
      message: data?.message ?? data?.text,
      retry: config?.__retryCount,
      type: (error as { type?: unknown }).type,
    },
  };
}

/** Time in milliseconds and a random tail. */
export const createTimestampRequestId = (): string => `${Date.now()}${Math.floor(Math.random() * 100000)}`;

/**
 * A token cancelled earlier gives a signal that is already aborted on return; otherwise the abort
 * follows when the token resolves.
 */
export function cancelTokenToSignal(token: CancelToken): AbortSignal {
  const controller = new AbortController();
  if (token.canceled) controller.abort(token.reason);
  else void token.then(() => controller.abort(token.reason));
  return controller.signal;
}

/** Renews the session at the account service; what cannot be renewed fails as it first did. */
export async function updateAuthByUrl(url: string, originalError: unknown): Promise<void> {
  const fields = { source: "backend", sourceMethod: "idgate/updateAuth" };
  let body: { status?: string; data?: ErrorData } | undefined;
  try {
    // Goes past the transport's clients and their retry stage, so a 401 here cannot start another
    // renewal.
    ({ data: body } = await axios.get(url, { withCredentials: true }));
  } catch (error) {
    logAppError(error, { ...getHttpErrorDetails(error), ...fields });
    throw originalError;
  }
  // A 200 alone is not success: a body of `{ status: "error" }` is logged and ends in
  // `originalError`.
  if (isObject(body) && body.status === "ok") return;
  const { code, message, text } = body?.data ?? {};
  const additional = { url, status: body?.status, code, message: message ?? text };
  logAppError(new Error("Auth update failed"), { ...fields, additional });
  throw originalError;
}
