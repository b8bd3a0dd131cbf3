import { isCanceled } from "#shared/async/cancellation.ts";
import { LoggableError } from "#shared/errors/loggable-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { SafeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import { type EventOptions, getErrorCounter } from "#www/foundations/telemetry/error-counter.ts";
import { createDebugLogger } from "./debug-loggers.ts";

const debug = createDebugLogger("app:error");

/** Reports whatever was caught and lets the caller go on: it never throws. */
export function logAppError(error: unknown, options?: LogOptions): void {
  if (isCanceled(error)) return;
  try {
    const own = LoggableError.is(error) ? error.loggerFields : undefined;
    const fields: LogOptions = { ...own, ...options };
    debug("%o %o", error, fields);
    const appGeneration = getGlobalParam("appGeneration");
    const additional = { ...own?.additional, ...options?.additional, ...(appGeneration && { appGeneration }) };
    getErrorCounter()?.logError(error, { ...fields, additional });
  } catch {
    // A report that cannot be made must not become a second failure of its caller.
  }
}

export function logAppEvent(name: string, options?: EventOptions): void {
  getErrorCounter()?.logEventString(name, undefined, options);
}

SafeLocalStorage.setLogger(logAppError);
