import type { AxiosRequestConfig, AxiosResponse, InternalAxiosRequestConfig } from "axios";
import type { CancelToken } from "#shared/async/cancellation.ts";

/** What a caller may ask of the registry's HTTP clients beside the HTTP library's own options. */
export interface RegistryRequestOptions {
  cancelToken?: CancelToken | undefined;
  /** Attempts in all, 3 when absent; 0 or 1 means no retry. */
  retry?: number | undefined;
  /** A 429 is retried after the time that the answer names. */
  retryOnRateLimit?: boolean | undefined;
  /** Fails at once, without retry and without a report. */
  ignoreRetryPredicate?: ((response: AxiosResponse, error: unknown) => boolean) | undefined;
  /** Ends the waits between attempts; `signal` when absent. */
  retrySignal?: AbortSignal | undefined;
  /** Numbers the attempts in `X-Request-Attempt`. */
  retryHeader?: boolean | undefined;
  enableCSRF?: boolean | undefined;
  /** Holds the request until the connection is usable. */
  waitOnlineTokenProvider?: (() => Promise<unknown>) | undefined;
}

/** What the stages note on a request on its way. */
export interface RegistryRequestState {
  __retryCount?: number;
  __csrfToken?: string;
  __csrfRetryCount?: number;
  __isReauthenticated?: boolean;
  /** The next attempt keeps the present `X-Request-Id`. */
  preserveRequestId?: boolean;
  /** Milliseconds: when the attempt was sent. */
  requestStartTime?: number;
  /** Whoever reports the failure itself takes back the report that is due. */
  cancelDefaultErrorLogging?: () => void;
}

export type RegistryRequestConfig = Omit<AxiosRequestConfig, "cancelToken"> & RegistryRequestOptions;

export type StagedRequestConfig = Omit<InternalAxiosRequestConfig, "cancelToken"> &
  RegistryRequestOptions &
  RegistryRequestState;
