import { isCanceled } from "#shared/async/cancellation.ts";
import { BaseError, type ErrorVisitor } from "#shared/errors/base-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { generateUuid } from "#shared/random/random-id.ts";
import { Signal } from "#shared/signal/signal.ts";
import { waitForSignal } from "#shared/signal/signal-utils.ts";
import { isHttpErrorStatus } from "#shared/values/values.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { NetworkStatusWatcher } from "#www/foundations/connection/network-status-watcher.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { Authenticator, type AuthenticatorOptions } from "#www/transport/auth/authenticator.ts";
import { clearFakeUserCredentials } from "#www/transport/auth/fake-user-cache.ts";
import { InternalAccountLoginError } from "#www/transport/errors/authentication-errors.ts";
import { ConnectionFailedError } from "#www/transport/errors/connection-errors.ts";
import { transportPorts } from "#www/transport/ports.ts";
import { BackendErrorCode } from "#www/transport/registry/backend-error-code.ts";
import { RegistryApiError } from "#www/transport/registry/registry-error.ts";
import { CloseCode, getCloseCodeName } from "#www/transport/socket/close-code.ts";
import { getErrorMessage } from "#www/transport/socket/socket-errors.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import type { WebSocketTransport } from "#www/transport/socket/web-socket-transport.ts";
import { setJsonDataMarshaller } from "#www/transport/wire/json-data.ts";
import type { ChannelConfig, ChannelService, Credentials } from "./channel-service.ts";
import { confirmUser } from "./confirm-user.ts";
import { ForwardedRequests } from "./forwarded-requests.ts";
import { getFinalRefusal } from "./refused-session.ts";

const defaultOpenTimeout = 8000;
const debug = createDebugLogger("transport:common");
const stopPropagation = { stopPropagation: true };

export interface TransportProxyParams {
  /** Milliseconds. */
  transportOpenTimeout?: number | undefined;
  requestUser: AuthenticatorOptions["requestUser"];
  /** Renews the session after a refusal, where the page can. */
  updateAuth?: ((proxy: TransportProxy, signal: AbortSignal) => Promise<unknown> | undefined) | undefined;
}

export interface OpenOptions {
  isRetry?: boolean;
  userAction?: boolean;
}

/**
 * The page's one connection with the backend. It opens, signs in, confirms the user and decides when a session is over;
 * it reopens by itself only when the network comes back.
 */
export class TransportProxy extends ForwardedRequests {
  /** The connection is usable and the user confirmed. */
  readonly onReady = new Signal<WhoamiUser>();
  readonly onStatusChanged = new Signal<TransportStatus>();
  readonly onError = new Signal<unknown>();
  readonly onMessage = new Signal<ServerMessage>();
  status: TransportStatus = TransportStatus.CLOSED;
  lastOpenTimestamp = 0;
  lastConnectedTimestamp = 0;
  /** Refused sessions in a row. */
  unauthorizeCounts = 0;
  readonly #params: TransportProxyParams;
  readonly #authenticator: Authenticator;
  readonly #networkMonitor: NetworkStatusWatcher;
  #service: ChannelService | undefined;
  #config: ChannelConfig | undefined;
  #networkTransport: WebSocketTransport | undefined;
  #currentConnectionId: string | undefined;
  #connectionTryByUser = false;
  #shouldUpdateAuth = false;
  #deactivated = false;
  #waitUntilReadyToken: Promise<WhoamiUser> | undefined;
  #updateAuthAbortController: AbortController | undefined;

  constructor(params: TransportProxyParams) {
    super();
    this.#params = params;
    this.#authenticator = new Authenticator({
      requestUser: params.requestUser,
      onAuth: credentials => this.#handleCredentials(credentials),
      onError: error => this.#handleRefusedRequest(error),
    });
    this.#networkMonitor = new NetworkStatusWatcher({
      onOffline: () => this.safeClose(CloseCode.OFFLINE),
      onOnline: () => {
        const isOver = this.lastCloseCode === CloseCode.STOP;
        if (this.status === TransportStatus.CLOSED && !isOver) void this.open();
      },
    });
  }

  get id(): string | undefined {
    return this.#config?.id;
  }

  get lastCloseCode(): number {
    return this.service.lastCloseCode;
  }

  get lastCloseReason(): string {
    return this.service.lastCloseReason;
  }

  get isReady(): boolean {
    return this.#service?.isReady ?? false;
  }

  get guid(): string | undefined {
    return this.service.guid;
  }

  get subscriptionId(): string | undefined {
    return this.service.subscriptionId;
  }

  get isOffline(): boolean {
    return !this.#networkMonitor.isOnline;
  }

  get connectionId(): string | undefined {
    return this.#currentConnectionId;
  }

  get #isConnecting(): boolean {
    return this.status === TransportStatus.CONNECTING;
  }

  protected get service(): ChannelService {
    if (!this.#service) throw new Error("There is no transport service");
    return this.#service;
  }

  async open({ isRetry = false, userAction = false }: OpenOptions = {}): Promise<void> {
    if (this.#isConnecting || !this.#config) return;
    const connectionId = generateUuid();
    this.#currentConnectionId = connectionId;
    if (this.isOffline && !userAction) return this.close(CloseCode.OFFLINE);
    if (!isRetry) this.unauthorizeCounts = 0;
    this.#connectionTryByUser = userAction;
    this.changeStatus(TransportStatus.CONNECTING);
    const isUpdated = await this.#updateAuthBeforeConnect();
    // Closed, and perhaps opened again, while the session was renewed.
    if (this.#currentConnectionId !== connectionId || !this.#isConnecting) return;
    if (!isUpdated) return this.safeClose(this.lastCloseCode, this.lastCloseReason);
    const { hasCredentials, fakeUser, secretSignNeeded } = this.#config;
    if (hasCredentials) this.establishConnection();
    else await this.#authenticator.auth({ fake: fakeUser, secretSignNeeded });
  }

  safeClose(code?: number, reason?: string): void {
    if (this.status !== TransportStatus.CLOSED) this.close(code, reason);
  }

  close(code: number = CloseCode.NORMAL, reason?: string): void {
    this.#authenticator.cancel();
    this.#updateAuthAbortController?.abort(`connection close with code ${getCloseCodeName(code) ?? code}`);
    this.service.close(code, reason);
  }

  establishConnection(): void {
    if (!this.#config) return;
    this.lastOpenTimestamp = Date.now();
    this.lastConnectedTimestamp = 0;
    this.#networkTransport?.setup(this.#config.getUrl());
    this.service.open({ transportOpenTimeoutMS: this.#params.transportOpenTimeout ?? defaultOpenTimeout });
  }

  activate(): void {
    this.#deactivated = false;
    if (this.status === TransportStatus.CLOSED) void this.open();
  }

  /** From now on every close is for good. */
  deactivate(): void {
    this.#deactivated = true;
  }

  /** Offers every error to each visitor; gives a function that stops that. */
  addErrorHandlers(...visitors: ErrorVisitor[]): () => void {
    const listener = (error: unknown) => {
      if (BaseError.is(error)) for (const visitor of visitors) error.accept(visitor);
    };
    this.onError.addListener(listener);
    return () => this.onError.removeListener(listener);
  }

  setTransport(service: ChannelService, config: ChannelConfig, networkTransport: WebSocketTransport): void {
    if (this.#service) {
      this.#service.onMessage.removeListener(this.handleMessage);
      this.#service.onStatusChanged.removeListener(this.#handleStatusChanged);
      this.#service.onError.removeListener(this.dispatchError);
      this.#networkMonitor.stop();
    }
    this.#service = service;
    this.#config = config;
    this.#networkTransport = networkTransport;
    const oldStatus = this.status;
    this.status = service.status;
    setJsonDataMarshaller(service.jsonDataMarshaller);
    service.onMessage.addListener(this.handleMessage);
    service.onStatusChanged.addListener(this.#handleStatusChanged);
    service.onError.addListener(this.dispatchError);
    this.#networkMonitor.start();
    if (this.status !== oldStatus) this.onStatusChanged.dispatch(this.status);
  }

  waitUntilReady(): Promise<unknown> {
    if (this.isReady) return Promise.resolve();
    this.#waitUntilReadyToken ??= waitForSignal(this.onReady);
    return this.#waitUntilReadyToken;
  }

  readonly waitUntilReadyProviderFactory = () => (): Promise<unknown> => this.waitUntilReady();

  createConnectionError(): ConnectionFailedError {
    return new ConnectionFailedError(this.lastCloseCode, this.lastCloseReason);
  }

  readonly handleMessage = (message: ServerMessage): void => this.onMessage.dispatch(message);
  readonly dispatchError = (error: unknown): void => this.onError.dispatch(error);

  changeStatus(status: TransportStatus): void {
    debug("status %d", status);
    this.status = status;
    this.onStatusChanged.dispatch(status);
  }

  async #updateAuthBeforeConnect(): Promise<boolean> {
    const controller = new AbortController();
    const update = this.#shouldUpdateAuth && this.#params.updateAuth?.(this, controller.signal);
    if (!update) return true;
    this.#updateAuthAbortController = controller;
    try {
      await update;
    } catch (error) {
      if (isCanceled(error) || controller.signal.aborted || this.isOffline) return false;
    } finally {
      this.#updateAuthAbortController = undefined;
    }
    this.#shouldUpdateAuth = false;
    return true;
  }

  #handleCredentials(credentials: Credentials): void {
    try {
      if (!credentials.user.guid) throw new Error("Credentials without user");
      this.#config?.setCredentials(credentials);
      transportPorts.setUser({ ...credentials.user, version: credentials.user.version ?? 0, partial_info: false });
      this.establishConnection();
    } catch (error) {
      this.#handleAuthenticatorError(error, { sourceMethod: "TransportProxy:authenticator:onAuth" });
    }
  }

  #handleRefusedRequest(error: RegistryApiError): void {
    const { status, code } = error;
    if (status !== undefined && isHttpErrorStatus(status)) {
      this.#config?.clearCredentials();
      if (this.#config?.fakeUser) clearFakeUserCredentials();
    }
    const sourceMethod = "TransportProxy:authenticator:onError";
    this.#handleAuthenticatorError(error, { sourceMethod, additional: { status, code } });
  }

  #handleAuthenticatorError(error: unknown, fields: LogOptions): void {
    logAppError(error, { level: "error", source: "backend", ...fields });
    const registryError = RegistryApiError.is(error) ? error : undefined;
    const isNetworkFailure = registryError && !isHttpErrorStatus(registryError.status ?? 0);
    const { TEAM_AUTH_IS_FORBIDDEN } = BackendErrorCode;
    const cause = registryError?.code ?? getErrorMessage(error);
    this.close(
      isNetworkFailure ? CloseCode.NETWORK_ERROR : CloseCode.UNAUTHORIZED,
      cause === TEAM_AUTH_IS_FORBIDDEN ? cause : `authenticator error ${cause}`,
    );
  }

  readonly #handleStatusChanged = (status: TransportStatus): unknown => {
    if (status === TransportStatus.OPEN) {
      void this.#confirmUser();
      return undefined;
    }
    return status === TransportStatus.CLOSED ? this.#handleClosed() : this.changeStatus(status);
  };

  async #confirmUser(): Promise<void> {
    const connectionId = this.#currentConnectionId;
    const isCurrent = () => this.#currentConnectionId === connectionId;
    try {
      const user = await confirmUser(this.service);
      if (!isCurrent() || !this.isReady) return;
      const credentials = this.#config?.getCredentials();
      this.#config?.setCredentials({ ...credentials, user });
      this.unauthorizeCounts = 0;
      this.lastConnectedTimestamp = Date.now();
      this.#waitUntilReadyToken = undefined;
      this.changeStatus(TransportStatus.OPEN);
      this.onReady.dispatch(user);
    } catch (error) {
      if (InternalAccountLoginError.is(error)) this.dispatchError(error);
      const additional = this.service.createTransportInfo();
      logAppError(error, {
        level: "error",
        source: "backend",
        sourceMethod: "handleStatusChanged:whoami",
        additional,
      });
      if (!isCurrent()) return;
      this.#config?.clearCredentials();
      if (ConnectionFailedError.is(error)) return;
      this.safeClose(CloseCode.UNAUTHORIZED, "guid not found");
    }
  }

  #handleClosed(): unknown {
    const code = this.lastCloseCode;
    const wasConnecting = this.#isConnecting;
    if (this.#connectionTryByUser && this.isOffline && code !== CloseCode.OFFLINE) {
      return this.#closeInstead(CloseCode.OFFLINE, "offline");
    }
    if (code === CloseCode.UNAUTHORIZED) {
      const refusal = getFinalRefusal({
        closeCode: code,
        closeReason: this.lastCloseReason,
        refusals: this.unauthorizeCounts,
        transportInfo: this.service.createTransportInfo(),
      });
      if (refusal) {
        this.dispatchError(refusal.error);
        return this.#closeInstead(CloseCode.STOP, refusal.stopReason);
      }
      this.service.handleAuthError();
      this.#shouldUpdateAuth = true;
      if (!isTeamBuild) this.unauthorizeCounts += 1;
    } else {
      if (wasConnecting && code !== CloseCode.OFFLINE) this.#logFailedConnection();
      this.unauthorizeCounts = 0;
    }
    if (code !== CloseCode.STOP && this.#deactivated) return this.#closeInstead(CloseCode.STOP, "app deactivated");
    return this.changeStatus(TransportStatus.CLOSED);
  }

  /** The second close brings a closed status of its own; the present one goes no further. */
  #closeInstead(code: number, reason: string): typeof stopPropagation {
    this.close(code, reason);
    return stopPropagation;
  }

  #logFailedConnection(): void {
    const { lastCloseCode: code, lastCloseReason: reason } = this;
    logAppError(new ConnectionFailedError(code, reason), {
      source: "backend",
      level: "warn",
      sourceMethod: "handleStatusChanged",
      message: this.#connectionTryByUser ? "Connection by user action was failed" : "Connection in online was failed",
      additional: {
        ...this.service.createTransportInfo(),
        authCount: this.unauthorizeCounts,
        humanizedCloseCode: getCloseCodeName(code),
        code,
        reason,
        connectionId: this.connectionId,
      },
    });
  }
}
