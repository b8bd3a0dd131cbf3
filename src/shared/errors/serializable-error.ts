import type { LogOptions } from "#shared/logging/log-options.ts";
import { BaseError } from "./base-error.ts";

/** The form in which an error crosses windows and processes. */
export interface SerializedError {
  serializeId?: string | undefined;
  message: string;
  stack?: string | undefined;
  loggerFields?: LogOptions | undefined;
}

export interface SerializableErrorClass {
  new (message: string): SerializableError;
  SERIALIZE_ID: string;
}

export interface SerializedErrorFactory {
  (record: SerializedError): Error;
  SERIALIZE_ID?: string;
}

type Registration = { ctr: SerializableErrorClass } | { factory: SerializedErrorFactory };

/** Survives the way to another process: rebuilt there as its own class when that class is loaded. */
export class SerializableError extends BaseError {
  static SERIALIZE_ID = "@SerializableError";
  static readonly cache = new Map<string, Registration>();

  static makeSerializable(registration: Registration): void {
    const id = "ctr" in registration ? registration.ctr.SERIALIZE_ID : registration.factory.SERIALIZE_ID;
    if (id) SerializableError.cache.set(id, registration);
  }

  static serialize(error: SerializableError): SerializedError {
    return error.serialize();
  }

  static deserialize(record: SerializedError): Error | undefined {
    const { serializeId, message } = record;
    if (!serializeId) return undefined;
    if (serializeId === SerializableError.SERIALIZE_ID) return new SerializableError(message);
    const registration = SerializableError.cache.get(serializeId);
    if (!registration) return new Error(message);
    return "ctr" in registration ? new registration.ctr(message) : registration.factory(record);
  }

  serialize(): SerializedError {
    const { SERIALIZE_ID } = this.constructor as typeof SerializableError;
    return { serializeId: SERIALIZE_ID, message: this.message, stack: this.stack };
  }
}

export const serializeId =
  (id: string) =>
  (ctr: SerializableErrorClass): void => {
    ctr.SERIALIZE_ID = id;
    SerializableError.makeSerializable({ ctr });
  };

export function serializeIdWithFactory(id: string, factory: SerializedErrorFactory): void {
  factory.SERIALIZE_ID = id;
  SerializableError.makeSerializable({ factory });
}
