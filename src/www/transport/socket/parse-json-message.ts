/*
 * Parses a text message as JSON and reports each failure as a MalformedPacketError that quotes the
 * start of the text.
 */
import { getErrorMessage, MalformedPacketError } from "./socket-errors.ts";

const shownLength = 100;

export function parseJsonMessage(text: string): unknown {
  try {
    const value: unknown = JSON.parse(text);
    // Rejects null, 0, false and "" too; the catch below wraps this error like a syntax error.
    if (!value) throw new Error("Empty");
    return value;
  } catch (error) {
    throw new MalformedPacketError(
      `${getErrorMessage(error)}. [First ${shownLength} symbols of message]: ${text.slice(0, shownLength)}`,
    );
  }
}
