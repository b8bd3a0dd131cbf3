/*
 * Writes a request and its later answer or error to a debug log, tied together by one id because
 * calls may overlap.
 */
import { generateUuid } from "#shared/random/random-id.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { isDebugMode } from "#www/foundations/page/environment.ts";

/** In debug mode every request is written down with what came of it. */
export function logTransportCall(
  transportName: string,
  method: string,
  request: object,
  answer: Promise<unknown>,
): void {
  if (!isDebugMode()) return;
  const log = createDebugLogger(`transport:${transportName}:${method}`);
  const callId = generateUuid();
  log("CallId: %s. Called with: %o", callId, request);
  // Both outcomes are handled, so a failed request causes no unhandled rejection here; the
  // caller's promise is left as it was.
  answer.then(
    value => log("CallId: %s. Respond with: %o", callId, value),
    error => log("CallId: %s. Error with: %o", callId, error),
  );
}
