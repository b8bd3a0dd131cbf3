/*
 * Builds three axios clients and sends requests through them: one for the API, one for files and
 * one for the cloud disk. The constructor attaches stages to the clients, and a failed request
 * passes through these, which may renew the session, fetch a new CSRF token or try again, before
 * its error gets to the calling method. Methods that use `#report` then withdraw the report that
 * the retry stage has scheduled, log a more exact one and tell `onFailedRequest`. `orgId` and
 * `uid` are shared state, read as each attempt leaves, so a change also affects requests that are
 * waiting for a retry.
 */
import type { AxiosInstance, AxiosRequestConfig, AxiosResponse } from "axios";
import { isCancel } from "axios";
import { type CancelTokenSource, createCancelTokenSource, isCanceled } from "#shared/async/cancellation.ts";
import { LoggableError } from "#shared/errors/loggable-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import type { RegistryRequest } from "#shared/protocol/registry-records.ts";
import { Signal } from "#shared/signal/signal.ts";
import { isNetworkFailureResponse } from "#shared/values/values.ts";
import { addCsrfResend, addCsrfToken, type CsrfTokenSource } from "./csrf-stage.ts";
import { createCsrfTokenSource } from "./csrf-token-source.ts";
import { uploadToDisk } from "./disk-upload.ts";
import { addNetworkTokenHandler, httpFactory } from "./http-factory.ts";
import { getAuthErrorCode, isHttpError } from "./registry-error.ts";
import {
  createTimestampRequestId,
  getHttpErrorDetails,
  logRegistryError,
  registryLogger,
  updateAuthByUrl,
} from "./registry-helpers.ts";
import type { RegistryRequestConfig, StagedRequestConfig } from "./request-config.ts";
import { addRetry } from "./retry-stage.ts";
import type { RegistryTransportParams } from "./transport-params.ts";

// A network that swallows packets answers nothing, not even a refusal.
const callTimeout = 30000;
/**
 * Axios counts the transfer of the body in this limit too, so files get more time than calls.
 */
const fileTimeout = 120000;

type Headers = Record<string, unknown>;
type ResultBody<Result> = { data: Result };

/** The HTTP clients of the registry API, of files and of the user's cloud disk. */
export class RegistryTransport {
  /** Every answered request of the API. */
  readonly onFulfilledRequest = new Signal<AxiosResponse>();
  /** Every request that failed for good. */
  readonly onFailedRequest = new Signal<unknown>();
  /**
   * `applicationId`, `apiVersion` and `testRunParams` are built into the clients by the
   * constructor, as is the choice of CSRF stages; a later change to them does not reach the
   * clients.
   */
  readonly params: RegistryTransportParams;
  orgId: RegistryTransportParams["orgId"];
  uid: string | undefined;
  readonly #http: AxiosInstance;
  readonly #filesHttp: AxiosInstance;
  readonly #diskHttp: AxiosInstance;
  readonly #csrf: CsrfTokenSource;

  constructor(params: RegistryTransportParams) {
    this.params = params;
    this.orgId = params.orgId;
    this.uid = params.uid;
    // Must exist before `#createHttp`, which hands it to the CSRF stages. The callback needs
    // `#http`, so it may run only after the constructor has set that.
    this.#csrf = createCsrfTokenSource(() => this.#requestCsrfToken());
    this.#http = this.#createHttp();
    this.#filesHttp = this.#createFileHttp();
    this.#diskHttp = httpFactory();
    addRetry(this.#diskHttp);
  }

  get isCsrfEnabled(): boolean {
    return Boolean(this.params.csrfTokenEnabled);
  }

  getOAuthToken(): string | undefined {
    return this.params.oauthToken;
  }

  getCsrfToken(): Promise<string> {
    return this.#csrf.get();
  }

  /**
   * In this class only `#report` dispatches to these handlers, so cancellations and failures of
   * the plain request methods do not get here.
   */
  registerErrorHandler(handler: (error: unknown) => unknown): () => void {
    return this.onFailedRequest.subscribe(handler);
  }

  getCancelToken(): CancelTokenSource {
    return createCancelTokenSource();
  }

  isCancelled(error: unknown): boolean {
    return isCancel(error) || isCanceled(error);
  }

  /** Any request of the API client, with the whole response. */
  requestWithConfig<Body = unknown>(config: RegistryRequestConfig): Promise<AxiosResponse<Body>> {
    // The error is thrown as it came, without `#report`, so the retry stage's late report goes out
    // unless the caller takes it back.
    return send(this.#http, config);
  }

  pureGetRequest<Body = unknown>(url: string, config: RegistryRequestConfig = {}): Promise<AxiosResponse<Body>> {
    return send(this.#http, { ...config, url, method: "GET" });
  }

  purePostRequest<Body = unknown>(
    url: string,
    data?: unknown,
    config: RegistryRequestConfig = {},
  ): Promise<AxiosResponse<Body>> {
    return send(this.#http, { ...config, url, data, method: "POST" });
  }

  /** One call of the registry API. */
  async request<Result>(method: string, params: unknown = {}, config: RegistryRequestConfig = {}): Promise<Result> {
    const form = new FormData();
    const call: RegistryRequest = { method, params };
    form.append("request", JSON.stringify(call));
    registryLogger(`${method} -> %o`, params);
    // `config` may replace the address, the body or `enableCSRF`, but the headers come last, or
    // the spread would drop the service id.
    const wrapped = this.#wrap(method, {
      url: this.params.apiUrl,
      method: "POST",
      data: form,
      enableCSRF: this.isCsrfEnabled,
      ...config,
      headers: this.#createHeaders(config.headers),
    });
    try {
      const { data } = await send<ResultBody<Result>>(this.#http, wrapped);
      registryLogger(`${method} <- %o`, data.data);
      return data.data;
    } catch (error) {
      registryLogger(`${method} <- Error: %o`, error);
      throw this.#report(error, "RegistryTransport:request", { transport: "http", apiMethod: method });
    }
  }

  async getPrivateFileUrl(url: string, config: RegistryRequestConfig = {}): Promise<{ url: string }> {
    const { data } = await send<ResultBody<{ url: string } | undefined>>(this.#http, {
      ...config,
      url,
      method: "GET",
      params: { ...config.params, get_url: 1 },
      headers: this.#createHeaders(config.headers),
    });
    if (data?.data) return data.data;
    throw new LoggableError("Url not found in response", {
      additional: { src: url, sourceMethod: "RegistryTransport:getPrivateUrl" },
    });
  }

  async requestImage(url: string, config: RegistryRequestConfig = {}): Promise<Blob> {
    // A caller may replace the retry predicate, which stands before the spread, but not the two
    // options after it.
    const options: RegistryRequestConfig = {
      ignoreRetryPredicate: isNetworkFailureResponse,
      ...config,
      retryOnRateLimit: true,
      retrySignal: config.signal as AbortSignal | undefined,
    };
    const { isTesting, originHash } = this.params;
    // Without a test run or an OAuth token, the API client first exchanges the address for a
    // private one. This step is outside the `try`, so its failure keeps the retry stage's report.
    const source = isTesting || this.getOAuthToken() ? { url } : await this.getPrivateFileUrl(url, options);
    const params = originHash ? { ...config.params, origin_hash: originHash } : config.params;
    try {
      const request = { ...options, url: source.url, method: "GET", params, responseType: "blob" } as const;
      return (await send<Blob>(this.#filesHttp, request)).data;
    } catch (error) {
      // Image failures are left to the caller: no log entry and no `onFailedRequest`.
      cancelDefaultErrorLogging(error);
      throw error;
    }
  }

  async filesRequest<Result>(
    url: string,
    inviteHash?: string,
    config: RegistryRequestConfig = {},
  ): Promise<{ data: Result; headers: AxiosResponse["headers"] }> {
    // Spreading an empty or absent `inviteHash` adds nothing, so no blank header is sent.
    const headers = { ...config.headers, ...(inviteHash && { "X-Invite-Hash": inviteHash }) };
    try {
      const response = await send<ResultBody<Result>>(this.#filesHttp, { ...config, url, method: "GET", headers });
      return { data: response.data.data, headers: response.headers };
    } catch (error) {
      throw this.#report(error, "RegistryTransport:filesRequest", { url });
    }
  }

  async uploadFile<Result>(url: string, file: Blob, config: RegistryRequestConfig = {}): Promise<Result> {
    // A timeout of 0 is none to axios: the time of an upload depends on its size, and the 30
    // seconds of other calls would cut off large files. `config` can still set one.
    const request: RegistryRequestConfig = {
      timeout: 0,
      enableCSRF: this.isCsrfEnabled,
      ...config,
      url,
      method: "POST",
      data: file,
      headers: { "Content-Type": file.type || "application/octet-stream" },
    };
    try {
      return (await send<ResultBody<Result>>(this.#http, request)).data.data;
    } catch (error) {
      throw this.#report(error, "RegistryTransport:uploadFile", { url });
    }
  }

  diskHttpPut(url: string, file: Blob, config?: RegistryRequestConfig, offset?: number): Promise<AxiosResponse> {
    return uploadToDisk(this.#diskHttp, url, file, config, offset);
  }

  #wrap(method: string, config: RegistryRequestConfig): RegistryRequestConfig {
    return this.params.requestConfigWrapper?.(method, config) ?? config;
  }

  #createHeaders(headers: RegistryRequestConfig["headers"]): NonNullable<RegistryRequestConfig["headers"]> {
    const { serviceId } = this.params;
    // The caller may override the attempt number but not the service id; a service id of 0 or an
    // empty one is left out.
    const own: Headers = { "X-Request-Attempt": 0, ...headers, ...(serviceId && { "X-Origin-Service-ID": serviceId }) };
    return own as NonNullable<RegistryRequestConfig["headers"]>;
  }

  async #requestCsrfToken(): Promise<string> {
    const config = this.#wrap("csrf_token", { url: this.params.csrfTokenUrl, method: "POST", retry: 3 });
    return (await send<{ token: string }>(this.#http, config)).data.token;
  }

  #createHttp(): AxiosInstance {
    const { applicationId, apiVersion, csrfTokenEnabled } = this.params;
    const headers = {
      Accept: "application/json",
      "Cache-Control": "no-cache",
      ...(applicationId !== undefined && { "X-Application-Id": applicationId }),
      ...(apiVersion !== undefined && { "X-Version": String(apiVersion) }),
    };
    const client = httpFactory({ withCredentials: true, headers, timeout: callTimeout });
    client.interceptors.request.use(config => {
      const staged = config as StagedRequestConfig;
      // The retry stage sets the flag before each resend. It is used up here, so a later send gets
      // a new id unless the flag is set again.
      if (staged.preserveRequestId) delete staged.preserveRequestId;
      else config.headers.set("X-Request-Id", createTimestampRequestId());
      if (this.orgId !== undefined) config.headers.set("X-Zw-Organization-Id", String(this.orgId));
      if (this.uid !== undefined) config.headers.set("X-Uid", this.uid);
      return config;
    });
    addNetworkTokenHandler(client);
    // Axios runs response handlers in the order they were added: a refused CSRF token must reach
    // its own stage first, as the retry stage takes a 403 for final.
    if (csrfTokenEnabled) addCsrfResend(client, this.#csrf);
    addRetry(client, { keepsRequestId: true, reauthenticate: error => this.#reauthenticate(error) });
    addCsrfToken(client, this.#csrf);
    client.interceptors.response.use(response => {
      this.onFulfilledRequest.dispatch(response);
      return response;
    });
    return client;
  }

  #createFileHttp(): AxiosInstance {
    const client = httpFactory({ params: this.params.testRunParams, timeout: fileTimeout });
    client.interceptors.request.use(config => {
      if (!config.url) return config;
      // The `false` keeps a number that is already there; without it a second attempt would be
      // marked 0 again instead of 1.
      if ((config as StagedRequestConfig).retryHeader) config.headers.set("X-Request-Attempt", 0, false);
      const mode = this.params.getAuthTypeForFiles?.(config.url);
      // An `oauth` address falls back to cookies while there is no token.
      if (mode === "cookie" || (mode === "oauth" && !this.getOAuthToken())) config.withCredentials = true;
      // `Authorization` stays only for `oauth` addresses; one without a known mode loses it as
      // well.
      if (mode !== "oauth") config.headers.delete("Authorization");
      if (mode === "cookie" && this.uid !== undefined) config.headers.set("X-Uid", this.uid);
      return config;
    });
    addRetry(client, { reauthenticate: error => this.#reauthenticate(error) });
    return client;
  }

  /** Reports a failed request in place of the stages, and gives the error to be thrown. */
  #report(error: unknown, sourceMethod: string, additional: LogOptions["additional"]): unknown {
    // Without this the failure would be logged twice, the second time about a second later as
    // `unhandledError`.
    cancelDefaultErrorLogging(error);
    const details = getHttpErrorDetails(error);
    const fields = { ...details, source: "backend", sourceMethod };
    logRegistryError(error, { ...fields, additional: { ...additional, ...details.additional } });
    if (!this.isCancelled(error)) this.onFailedRequest.dispatch(error);
    return error;
  }

  /**
   * Undefined means that there is no way to renew, and the retry stage then treats the 401 as
   * final. A known code without its address falls through to `updateAuth`.
   */
  #reauthenticate(error: unknown): Promise<unknown> | undefined {
    const { idgateUpdateUrl, idgateUpdateTornelUrl, updateAuth } = this.params;
    const code = getAuthErrorCode(error);
    if (code === "need_reset" && idgateUpdateUrl) return updateAuthByUrl(idgateUpdateUrl, error);
    if (code === "wrong_guard" && idgateUpdateTornelUrl) return updateAuthByUrl(idgateUpdateTornelUrl, error);
    return updateAuth?.(error);
  }
}

const send = <Body>(client: AxiosInstance, config: RegistryRequestConfig): Promise<AxiosResponse<Body>> =>
  client.request<Body>(config as AxiosRequestConfig);

/**
 * Has an effect only until the timer of 1000 ms runs out; errors without a scheduled report are
 * left alone.
 */
export function cancelDefaultErrorLogging(error: unknown): void {
  if (isHttpError(error)) (error.config as StagedRequestConfig | undefined)?.cancelDefaultErrorLogging?.();
}
