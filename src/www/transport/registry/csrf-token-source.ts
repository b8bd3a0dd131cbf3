/*
 * Keeps the promise of a token rather than the token alone, so requests that start together wait
 * for one load. `pending` stays set after success and serves as the cache, while `current` lets
 * `drop` tell an old token from the present one.
 */
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { CsrfTokenSource } from "./csrf-stage.ts";
import { getRegistryErrorCode, isHttpError } from "./registry-error.ts";

/** One token for all requests, asked for once. */
export function createCsrfTokenSource(request: () => Promise<string>): CsrfTokenSource {
  let pending: Promise<string> | undefined;
  let current: string | undefined;

  // A refusal that arrives late names an older token and changes nothing. Without an argument the
  // present token is meant, so the check passes.
  const drop = (usedToken = current) => {
    if (usedToken !== current) return;
    current = undefined;
    pending = undefined;
  };

  const load = async () => {
    try {
      current = await request();
      return current;
    } catch (error) {
      if (!(error instanceof Error) || error.message !== "Network Error") {
        const response = isHttpError(error) ? error.response : undefined;
        const status = (response?.data as { status?: string } | undefined)?.status;
        logAppError(new Error("Can not get csrf token"), {
          source: "backend",
          sourceMethod: "RegistryTransport:getCsrfToken",
          additional: { code: response?.status, status, error: getRegistryErrorCode(error) },
        });
      }
      // Without this the rejected promise would stay in `pending`, and later calls of `get` would
      // fail without asking again.
      drop();
      throw error;
    }
  };

  return {
    get: () => {
      pending ??= load();
      return pending;
    },
    drop,
  };
}
