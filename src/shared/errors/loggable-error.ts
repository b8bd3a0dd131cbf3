import type { LogOptions } from "#shared/logging/log-options.ts";
import { BaseError } from "./base-error.ts";

export class LoggableError extends BaseError {
  loggerFields: LogOptions | undefined;
  additional: LogOptions["additional"];

  constructor(message: string, loggerFields?: LogOptions, stack?: string) {
    super(message, stack);
    this.loggerFields = loggerFields;
    this.additional = loggerFields?.additional;
  }
}

export class AppError extends LoggableError {}
