import { type AxiosError, type AxiosInstance, type AxiosResponse, CanceledError, isCancel } from "axios";
import { cancelTokenToSignal, getHttpErrorDetails, logRegistryError } from "./registry-helpers.ts";
import type { StagedRequestConfig } from "./request-config.ts";
import { getBackOffDelay, getRetryAfterDelay } from "./retry-delay.ts";
import { waitOrCancel } from "./wait-or-cancel.ts";

const defaultAttempts = 3;
const reportDelay = 1000;

export interface RetryStageOptions {
  /** Starts the renewal of a session that a 401 refused, when there is a way. */
  reauthenticate?: (error: unknown) => Promise<unknown> | undefined;
  /** Retries keep the id of the first attempt. */
  keepsRequestId?: boolean;
  retryHeader?: boolean;
}

function isFinal(config: StagedRequestConfig, response: AxiosResponse | undefined, isRateLimited: boolean): boolean {
  const attempts = config.retry ?? defaultAttempts;
  if (attempts === 0 || (config.__retryCount ?? 0) >= attempts - 1) return true;
  return response !== undefined && response.status > 200 && response.status < 500 && !isRateLimited;
}

/** The failure is reported a little later, so that a caller who reports it better can take this report back. */
function failForGood(error: AxiosError, config: StagedRequestConfig | undefined): never {
  if (error.response) error.status = error.response.status;
  if (config && !isCancel(error)) {
    const report = setTimeout(
      () =>
        logRegistryError(error, {
          ...getHttpErrorDetails(error),
          source: "backend",
          sourceMethod: "RegistryTransport:unhandledError",
        }),
      reportDelay,
    );
    config.cancelDefaultErrorLogging = () => clearTimeout(report);
  }
  throw error;
}

/** Sends failed requests again: after a new sign-in, after a pause, or not at all. */
export function addRetry(client: AxiosInstance, options: RetryStageOptions = {}): void {
  client.interceptors.request.use(config => {
    const staged = config as StagedRequestConfig;
    staged.requestStartTime = Date.now();
    if (staged.cancelToken) {
      staged.signal = cancelTokenToSignal(staged.cancelToken);
      // The HTTP library has cancel tokens of its own and would take ours for one.
      delete staged.cancelToken;
    }
    return config;
  });

  client.interceptors.response.use(undefined, async (error: AxiosError) => {
    const config = error.config as StagedRequestConfig | undefined;
    const { response } = error;
    // A stage before this one may have sent the request again, through all stages: then this failure is final.
    if (config?.cancelDefaultErrorLogging) throw error;
    if (!config || isCancel(error)) return failForGood(error, config);
    const resend = () => client.request(config as Parameters<typeof client.request>[0]);

    if (response && config.ignoreRetryPredicate?.(response, error)) {
      error.status = response.status;
      throw error;
    }
    // One new sign-in a request: a server that keeps refusing must not be asked for ever.
    const renewal = response?.status === 401 && !config.__isReauthenticated && options.reauthenticate?.(error);
    if (renewal) {
      await renewal;
      if (config.signal?.aborted) throw new CanceledError();
      config.__isReauthenticated = true;
      return resend();
    }
    const isRateLimited = Boolean(config.retryOnRateLimit) && response?.status === 429;
    if (isFinal(config, response, isRateLimited)) return failForGood(error, config);

    const retryNumber = (config.__retryCount ?? 0) + 1;
    config.__retryCount = retryNumber;
    const delay = (isRateLimited ? getRetryAfterDelay(response) : undefined) ?? getBackOffDelay(retryNumber);
    await waitOrCancel(delay, config.retrySignal ?? (config.signal as AbortSignal | undefined));
    if (config.retryHeader ?? options.retryHeader) config.headers.set("X-Request-Attempt", retryNumber);
    if (options.keepsRequestId) config.preserveRequestId = true;
    return resend();
  });
}
