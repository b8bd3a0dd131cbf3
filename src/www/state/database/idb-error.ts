import { LoggableError } from "#shared/errors/loggable-error.ts";

export interface TransactionInfo {
  dbname: string;
  transactionMode: IDBTransactionMode;
  objectStoreNames: string[];
}

/** A failure of the local object database, with the place where it happened. */
export class IdbError extends LoggableError {
  override readonly cause: DOMException | Error | null;

  constructor(message: string, info: Partial<TransactionInfo>, cause: DOMException | Error | null = null) {
    super(message, { level: "warn", source: "idb", additional: { ...info, reason: cause?.name } }, cause?.stack);
    this.cause = cause;
  }
}

const unsupportedMessage = "Browser does not support indexedDB";

export const createUnsupportedError = (dbname: string): IdbError => new IdbError(unsupportedMessage, { dbname });
export const createOpeningError = (dbname: string, cause?: unknown): IdbError =>
  new IdbError("DB opening failed", { dbname }, cause instanceof Error ? cause : null);

/** The disk is full, or the share of it that this application may use. */
export const isQuotaExceededError = (error: unknown): boolean =>
  ((IdbError.is(error) ? error.cause : error) as Error | null)?.name === "QuotaExceededError";
