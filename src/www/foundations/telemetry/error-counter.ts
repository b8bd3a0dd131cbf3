import type { LogOptions } from "#shared/logging/log-options.ts";

export interface EventOptions {
  service?: string | undefined;
  page?: string | undefined;
  additional?: Record<string, unknown> | undefined;
}

/** Sends reports to the operator. Without one, as on a page that is not monitored, reports end here. */
export interface ErrorCounter {
  logError(error: unknown, fields: LogOptions): void;
  logEventString(name: string, value: string | undefined, options?: EventOptions): void;
}

let counter: ErrorCounter | undefined;

export const getErrorCounter = (): ErrorCounter | undefined => counter;

export function setErrorCounter(newCounter: ErrorCounter | undefined): void {
  counter = newCounter;
}
