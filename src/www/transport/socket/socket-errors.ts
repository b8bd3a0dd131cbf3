/*
 * Defines the errors of the socket layer, which carry the close code and reason, or the details of
 * a bad packet, as fields beside the message.
 */
import { TransportError } from "#shared/errors/transport-error.ts";

export class ConnectionClosedError extends TransportError {
  constructor(
    readonly closeCode: number,
    readonly closeReason: string,
    stack?: string,
  ) {
    super("Connection closed", stack);
  }
}

export class TransportNotReadyError extends TransportError {
  constructor(
    readonly closeCode: number,
    readonly closeReason: string,
    message = "Transport not ready",
    stack?: string,
  ) {
    super(message, stack);
  }
}

export class MalformedPacketError extends TransportError {
  /**
   * The message is the same for every bad packet, so the cause has to be read from details.
   */
  constructor(
    readonly details: string,
    stack?: string,
  ) {
    super("Malformed packet.", stack);
  }
}

/**
 * Takes any thrown value: a thrown string "x" gives "x".
 */
export const getErrorMessage = (error: unknown): string => (error instanceof Error ? error.message : String(error));
