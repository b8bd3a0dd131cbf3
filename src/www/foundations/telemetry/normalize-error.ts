import type { ErrorRecord } from "./error-settings.ts";

interface ErrorLike {
  error?: { stack?: string; additional?: ErrorRecord["additional"] } | null;
  filename?: string;
  fileName?: string;
  lineno?: number;
  lineNumber?: number;
  colno?: number;
  colNumber?: number;
  stack?: string;
  message?: string;
  additional?: ErrorRecord["additional"];
}

/** Events and errors tell the same under different names. */
export function normalizeError(input: unknown): ErrorRecord {
  const event = (input ?? {}) as ErrorLike;
  return {
    file: event.filename || event.fileName || "",
    line: event.lineno ?? event.lineNumber,
    col: event.colno ?? event.colNumber,
    stack: event.error?.stack || event.stack || "",
    message: event.message || "",
    additional: event.error?.additional ?? event.additional,
  };
}
