/*
 * Turns whatever was thrown into a LoggableError. Failed requests are recognised by their shape,
 * and their details are flattened into log fields, which the caller's own fields may override.
 */
import { LoggableError } from "#shared/errors/loggable-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import { isHttpErrorStatus } from "#shared/values/values.ts";

interface ErrorBody {
  data?: { code?: unknown; message?: string; text?: string };
}

/** What a failed request carries, of whatever HTTP client. */
export interface HttpClientError extends Error {
  config: { url?: string; method?: string; data?: unknown; __retryCount?: number };
  request?: unknown;
  response?: { status: number; data?: ErrorBody };
  code?: unknown;
  type?: string;
}

/**
 * Null and undefined are replaced by an empty object so that they can be destructured. An error
 * with a config but neither request nor response does not count.
 */
export function isHttpClientError(value: unknown): value is HttpClientError {
  const { config, request, response } = (value ?? {}) as Partial<HttpClientError>;
  return value instanceof Error && Boolean(config) && Boolean(request ?? response);
}

export const hasHttpErrorStatus = ({ response }: HttpClientError): boolean =>
  response !== undefined && isHttpErrorStatus(response.status);

export function getNetworkErrorFields(error: HttpClientError): LogOptions {
  const { config, response, code, type } = error;
  // The server wraps its answer in a `data` of its own, hence the doubled name. Without a message
  // there, a 502 is logged as "502".
  const body = response?.data?.data;
  return {
    type: "network",
    message: body?.message ?? (response && String(response.status)),
    additional: {
      url: config.url,
      method: config.method,
      data: config.data,
      status: response?.status,
      code: body?.code ?? code,
      message: body?.message ?? body?.text,
      retry: config.__retryCount,
      type,
      opaqueResponse: response?.status === 0,
    },
  };
}

/** The same object when the error can carry fields already, so that callers may go on testing its class. */
export function toLoggableError(value: unknown, fields?: LogOptions): LoggableError {
  if (LoggableError.is(value)) {
    // The merge is shallow: a new `additional` replaces the old one whole.
    value.loggerFields = { ...value.loggerFields, ...fields };
    value.additional = value.loggerFields.additional;
    return value;
  }
  // A thrown text such as "oops" becomes the message, with a stack that starts here.
  const { message, stack } = value instanceof Error ? value : new Error(String(value));
  const network = isHttpClientError(value) ? getNetworkErrorFields(value) : undefined;
  return new LoggableError(message, { ...network, ...fields }, stack);
}
