import { AppError } from "#shared/errors/loggable-error.ts";

/** Every failure of a real-time request, as its caller gets it. */
export class BackendError extends AppError {
  /** Another try of the same request may succeed. */
  shouldRetry(): boolean {
    return false;
  }
}
