/*
 * Provides the common base for errors made from a refusing answer. It stores the raw status next
 * to the translated code, adds a readable code name to the log fields, and lets visitors select an
 * error by status as well as by class.
 */
import type { BaseError, ErrorVisitor } from "#shared/errors/base-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import type { WireAnswer } from "#shared/protocol/status.ts";
import { getResponseCodeName, type ResponseCode } from "#www/transport/socket/response-code.ts";
import { BackendError } from "./backend-error.ts";

/** Log fields that name a connection. */
export type TransportInfo = Readonly<Record<string, unknown>>;

export interface StatusErrorDetails<Response extends WireAnswer = WireAnswer> {
  response?: Response | undefined;
  transportInfo?: TransportInfo | undefined;
  method?: string | undefined;
}

/** Picks an error by its class and its status. */
export interface StatusErrorVisitor<E extends BaseError = BaseError> extends ErrorVisitor<E> {
  readonly status: number;
}

/** The backend answered, and the answer is a refusal. */
export abstract class StatusError extends BackendError {
  constructor(
    readonly status: number,
    readonly code: ResponseCode,
    additional: LogOptions["additional"],
  ) {
    super("Response error", {
      source: "backend",
      additional: { ...additional, humanizedCode: getResponseCodeName(code) },
    });
  }

  statusIs(status: number): boolean {
    return this.status === status;
  }

  /**
   * A visitor without `status` goes straight to the inherited `accept`. One with a status gets
   * there only if the numbers match, so a visitor for 3 passes over an error with 5.
   */
  override accept(visitor: ErrorVisitor | StatusErrorVisitor): void {
    if (!("status" in visitor) || this.statusIs(visitor.status)) super.accept(visitor);
  }
}
