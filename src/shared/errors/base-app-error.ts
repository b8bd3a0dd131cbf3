import type { LogOptions } from "#shared/logging/log-options.ts";
import { SerializableError, type SerializedError, serializeIdWithFactory } from "./serializable-error.ts";

export const mainProcessSource = "main";

/** An error made in the main process. Its logger fields travel with it to the pages. */
export class BaseAppError extends SerializableError {
  static override SERIALIZE_ID = "@BaseAppError";
  readonly loggerFields: LogOptions;

  constructor(message: string, loggerFields?: LogOptions, stack?: string) {
    super(message, stack);
    this.loggerFields = { source: mainProcessSource, ...loggerFields };
  }

  override serialize(): SerializedError {
    return { ...super.serialize(), loggerFields: this.loggerFields };
  }
}

serializeIdWithFactory(
  BaseAppError.SERIALIZE_ID,
  ({ message, loggerFields, stack }) => new BaseAppError(message, loggerFields, stack),
);

export function wrapAsAppError<E>(
  value: unknown,
  factory: (message: string, fields: LogOptions | undefined, source?: Error) => E,
  fields?: LogOptions,
): E {
  if (typeof value === "string") return factory(value, fields);
  return value instanceof Error ? factory(value.message, fields, value) : factory("Unknown Error", fields);
}

export function toBaseAppError(value: unknown, fields?: LogOptions): BaseAppError {
  return wrapAsAppError(value, (message, given, source) => new BaseAppError(message, given, source?.stack), fields);
}
