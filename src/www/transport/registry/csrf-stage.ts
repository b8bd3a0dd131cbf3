/*
 * Adds a CSRF token to requests that ask for one with `enableCSRF`, and recovers when the backend
 * refuses it. The request step notes the token used on the config; the response step hands that
 * token to `drop` and sends the same config again, which passes the request step once more and
 * picks up a new token.
 */
import type { AxiosError, AxiosInstance } from "axios";
import { BackendErrorCode } from "./backend-error-code.ts";
import { isRegistryErrorCode } from "./registry-error.ts";
import type { StagedRequestConfig } from "./request-config.ts";

/**
 * Counts the repeats and not the first sending: with refusals at counts 0, 1 and 2, a request goes
 * out three times before its error reaches the caller.
 */
const maxRequests = 2;
const tokenHeader = "X-CSRF-Token";

export interface CsrfTokenSource {
  get(): Promise<string>;
  /** Forgets the token, unless a newer one took its place. */
  drop(usedToken: string | undefined): void;
}

/** A refused token is replaced and the request sent again, twice at most for each request. */
export function addCsrfResend(client: AxiosInstance, tokens: CsrfTokenSource): void {
  client.interceptors.response.use(undefined, (error: AxiosError) => {
    const config = error.config as StagedRequestConfig | undefined;
    const isRefused =
      config?.enableCSRF &&
      error.response?.status === 403 &&
      isRegistryErrorCode(error, BackendErrorCode.BAD_CSRF_TOKEN);
    if (!isRefused) throw error;
    // Dropped even when no repeat follows, so that the next request does not start with the
    // refused token.
    tokens.drop(config.__csrfToken);
    const sent = config.__csrfRetryCount ?? 0;
    if (sent >= maxRequests) throw error;
    config.__csrfRetryCount = sent + 1;
    return client.request(config as Parameters<typeof client.request>[0]);
  });
}

export function addCsrfToken(client: AxiosInstance, tokens: CsrfTokenSource): void {
  client.interceptors.request.use(async config => {
    const staged = config as StagedRequestConfig;
    if (!staged.enableCSRF) return config;
    staged.__csrfToken = await tokens.get();
    config.headers.set(tokenHeader, staged.__csrfToken);
    return config;
  });
}
