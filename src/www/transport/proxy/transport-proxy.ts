/*
 * Keeps one channel to the backend plugged in and drives its life: open() renews the session,
 * signs in where credentials are lacking and then opens the service. The status kept here trails
 * the service's own: when the service reports open, the backend is first asked who the user is,
 * before the open status and onReady go out. Closes come back through the service's status
 * listener, which chooses between a plain close and a final STOP. connectionId marks each try, so
 * that an answer arriving late can be told from a current one. setTransport() has to plug in a
 * service before anything can open.
 */
import { BaseError, type ErrorVisitor } from "#shared/errors/base-error.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { generateUuid } from "#shared/random/random-id.ts";
import { Signal } from "#shared/signal/signal.ts";
import { waitForSignal } from "#shared/signal/signal-utils.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { NetworkStatusWatcher } from "#www/foundations/connection/network-status-watcher.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { TimingCounter } from "#www/foundations/telemetry/timing-counter.ts";
import { InternalAccountLoginError } from "#www/transport/errors/authentication-errors.ts";
import { ConnectionFailedError } from "#www/transport/errors/connection-errors.ts";
import { transportPorts } from "#www/transport/ports.ts";
import { CloseCode, getCloseCodeName } from "#www/transport/socket/close-code.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import type { WebSocketTransport } from "#www/transport/socket/web-socket-transport.ts";
import { setJsonDataMarshaller } from "#www/transport/wire/json-data.ts";
import type { ChannelConfig, ChannelService } from "./channel-service.ts";
import { confirmUser } from "./confirm-user.ts";
import { PluggedChannel } from "./plugged-channel.ts";
import { getFinalRefusal } from "./refused-session.ts";
import { SessionSignIn, type SessionSignInOptions } from "./session-sign-in.ts";

const defaultOpenTimeout = 8000;
const debug = createDebugLogger("transport:common");
const counterFeatures = [
  "with_auth",
  "connection_ok",
  "connection_failed",
  "connection_closed",
  "user_action",
  "connection_cancel",
];
/**
 * Handed back by the status listener when the closed status just received must not travel on.
 */
const stopPropagation = { stopPropagation: true };

export interface TransportProxyParams extends Pick<SessionSignInOptions, "requestUser" | "updateAuth"> {
  /** Milliseconds. */
  transportOpenTimeout?: number | undefined;
}

export interface OpenOptions {
  isRetry?: boolean;
  /**
   * Lets the try go ahead while the network counts as offline.
   */
  userAction?: boolean;
}

/**
 * The page's one connection with the backend. It opens, signs in, confirms the user and decides when a session is over;
 * it reopens by itself only when the network comes back.
 */
export class TransportProxy extends PluggedChannel {
  /** The connection is usable and the user confirmed. */
  readonly onReady = new Signal<WhoamiUser>();
  readonly onStatusChanged = new Signal<TransportStatus>();
  readonly onError = new Signal<unknown>();
  readonly onMessage = new Signal<ServerMessage>();
  status: TransportStatus = TransportStatus.CLOSED;
  /**
   * Set when the socket is told to open, not when open() is called: renewing the session and
   * signing in come before it.
   */
  lastOpenTimestamp = 0;
  /**
   * Stays 0 from the start of a connection until its user is confirmed.
   */
  lastConnectedTimestamp = 0;
  /** Refused sessions in a row. */
  unauthorizeCounts = 0;
  /** New for every try to connect. */
  connectionId: string | undefined;
  readonly #openTimeout: number;
  readonly #signIn: SessionSignIn;
  readonly #networkMonitor: NetworkStatusWatcher;
  readonly #counter = new TimingCounter("transport", counterFeatures);
  /**
   * Belongs to the latest try that got past the offline check; read again when that try closes.
   */
  #connectionTryByUser = false;
  #deactivated = false;
  #waitUntilReadyToken: Promise<WhoamiUser> | undefined;

  constructor({ transportOpenTimeout = defaultOpenTimeout, requestUser, updateAuth }: TransportProxyParams) {
    super();
    this.#openTimeout = transportOpenTimeout;
    // The callbacks read the config and the channel at call time, because setTransport() can plug
    // in or replace them long after this constructor has run.
    this.#signIn = new SessionSignIn({
      requestUser,
      updateAuth,
      getConfig: () => this.config,
      onSignedIn: () => this.establishConnection(),
      onFailed: (code, reason) => this.close(code, reason),
    });
    this.#networkMonitor = new NetworkStatusWatcher({
      onOffline: () => this.safeClose(CloseCode.OFFLINE),
      onOnline: () => {
        // A connection ended with STOP stays down when the network returns; after another code it
        // is opened again, if it is closed.
        if (this.lastCloseCode !== CloseCode.STOP) this.#openClosed();
      },
    });
  }

  get isOffline(): boolean {
    return !this.#networkMonitor.isOnline;
  }

  get #isConnecting(): boolean {
    return this.status === TransportStatus.CONNECTING;
  }

  /**
   * Calls made while a try is under way do nothing. Otherwise the connecting status goes out
   * before the session is renewed, so a second call during that wait stops at this check.
   */
  async open({ isRetry = false, userAction = false }: OpenOptions = {}): Promise<void> {
    if (this.#isConnecting) return;
    const connectionId = generateUuid();
    this.connectionId = connectionId;
    this.#counter.start();
    // A try without the user's hand ends here when offline. A user's own try goes on, and if it
    // fails while still offline, #handleClosed turns its close code into OFFLINE.
    if (this.isOffline && !userAction) {
      this.#counter.setFeature("connection_cancel", "offline");
      this.close(CloseCode.OFFLINE);
      return;
    }
    // A retry keeps the count, so refusals in a row add up for getFinalRefusal; another kind of
    // open starts again at 0.
    if (!isRetry) this.unauthorizeCounts = 0;
    this.#connectionTryByUser = userAction;
    if (userAction) this.#counter.setFeature("user_action");
    this.changeStatus(TransportStatus.CONNECTING);
    const isUpdated = await this.#signIn.updateAuth();
    // Closed, and perhaps opened again, while the session was renewed.
    if (this.connectionId !== connectionId || !this.#isConnecting) return;
    // A failed renewal brings no close code of its own here, so the code and reason of the
    // previous close are repeated.
    if (!isUpdated) this.close(this.lastCloseCode, this.lastCloseReason);
    else if (this.config.hasCredentials) this.establishConnection();
    else {
      this.#counter.setFeature("with_auth");
      await this.#signIn.start();
    }
  }

  /**
   * Leaves a closed connection as it is, so that going offline does not put a new code over the
   * one that ended it.
   */
  safeClose(code?: number, reason?: string): void {
    if (this.status !== TransportStatus.CLOSED) this.close(code, reason);
  }

  /**
   * Stops a sign-in under way before the service closes, so it does not go on for a connection
   * given up. The status is not changed here: that happens in #handleClosed, once the service
   * reports the close.
   */
  close(code: number = CloseCode.NORMAL, reason?: string): void {
    this.#signIn.cancel(`connection close with code ${getCloseCodeName(code) ?? code}`);
    this.service.close(code, reason);
  }

  /**
   * The address is asked of the config at every try and given to the socket before the service
   * opens it. Both the direct path in open() and a finished sign-in lead here.
   */
  establishConnection(): void {
    this.lastOpenTimestamp = Date.now();
    this.lastConnectedTimestamp = 0;
    this.plugged?.networkTransport.setup(this.config.getUrl());
    this.service.open({ transportOpenTimeoutMS: this.#openTimeout });
  }

  activate(): void {
    this.#deactivated = false;
    this.#openClosed();
  }

  /** From now on every close is for good. */
  deactivate(): void {
    this.#deactivated = true;
  }

  /** Offers every error to each visitor; gives a function that stops that. */
  addErrorHandlers(...visitors: ErrorVisitor[]): () => void {
    // Only errors derived from BaseError can accept a visitor; other values pass by silently.
    const listener = (error: unknown) => {
      if (BaseError.is(error)) for (const visitor of visitors) error.accept(visitor);
    };
    return this.onError.subscribe(listener);
  }

  /**
   * Replaces the channel while the page's listeners stay on this object. The old service is
   * unhooked first, so its late messages, errors and closes no longer arrive here. Removal works
   * because the handlers are arrow functions held in fields: the same reference is added and
   * removed.
   */
  setTransport(service: ChannelService, config: ChannelConfig, networkTransport: WebSocketTransport): void {
    const old = this.plugged?.service;
    old?.onMessage.removeListener(this.handleMessage);
    old?.onStatusChanged.removeListener(this.#handleStatusChanged);
    old?.onError.removeListener(this.dispatchError);
    this.#networkMonitor.stop();
    this.plugged = { service, config, networkTransport };
    const oldStatus = this.status;
    this.status = service.status;
    setJsonDataMarshaller(service.jsonDataMarshaller);
    service.onMessage.addListener(this.handleMessage);
    service.onStatusChanged.addListener(this.#handleStatusChanged);
    service.onError.addListener(this.dispatchError);
    this.#networkMonitor.start();
    // Goes out last, when the new service is fully connected to this object; going from CLOSED to
    // CLOSED gives no event.
    if (this.status !== oldStatus) this.onStatusChanged.dispatch(this.status);
  }

  waitUntilReady(): Promise<unknown> {
    if (this.isReady) return Promise.resolve();
    // Callers waiting at the same time share one promise. It outlives failed tries and is dropped
    // when a user is confirmed, so a wait after a later loss gets a new one.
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
    // Set before the dispatch: listeners such as the one behind useTransportStatus read the field
    // again instead of taking the argument.
    this.status = status;
    this.onStatusChanged.dispatch(status);
  }

  #openClosed(): void {
    // A connection that is open or still connecting is left alone.
    if (this.status === TransportStatus.CLOSED) void this.open();
  }

  readonly #handleStatusChanged = (status: TransportStatus): unknown => {
    if (status === TransportStatus.CLOSED) return this.#handleClosed();
    // The service stands; the connection counts as open when the backend has said whose it is.
    if (status === TransportStatus.OPEN) void this.#confirmUser();
    else this.changeStatus(status);
    return undefined;
  };

  async #confirmUser(): Promise<void> {
    // Remembered before the wait: if another try has begun by the time the answer comes, the
    // answer belongs to a connection that is gone.
    const { connectionId } = this;
    try {
      const user = await confirmUser(this.service);
      if (this.connectionId !== connectionId || !this.isReady) return;
      // Adds the user to the stored credentials and keeps their other fields.
      this.config.setCredentials({ ...this.config.getCredentials(), user });
      // Has to come before the reset below: after two counted refusals it reports 2, and the count
      // then returns to 0.
      this.#counter.setParam("try", this.unauthorizeCounts);
      this.#counter.send("connection_ok");
      this.unauthorizeCounts = 0;
      this.lastConnectedTimestamp = Date.now();
      // Dropped before onReady goes out; those already waiting hold the old promise and are served
      // by that dispatch.
      this.#waitUntilReadyToken = undefined;
      // What waits in another person's page must not go out in the name of this one: that page is about to be reloaded.
      if (transportPorts.isPageOf(user.guid)) this.changeStatus(TransportStatus.OPEN);
      this.onReady.dispatch(user);
    } catch (error) {
      if (InternalAccountLoginError.is(error)) this.dispatchError(error);
      const additional = this.service.createTransportInfo();
      const sourceMethod = "handleStatusChanged:whoami";
      logAppError(error, { level: "error", source: "backend", sourceMethod, additional });
      // A late failure is still logged, but must not wipe the credentials a newer try may be
      // using.
      if (this.connectionId !== connectionId) return;
      this.config.clearCredentials();
      if (!ConnectionFailedError.is(error)) this.safeClose(CloseCode.UNAUTHORIZED, "guid not found");
    }
  }

  #handleClosed(): unknown {
    const { lastCloseCode: code, lastCloseReason: reason, id: transport } = this;
    // Requiring a code other than OFFLINE ends the loop: the replacing close arrives with OFFLINE
    // and passes this test.
    const offline = this.#connectionTryByUser && this.isOffline && code !== CloseCode.OFFLINE;
    // The status still tells the state before this close. A connection whose user was not yet
    // confirmed is CONNECTING, so it counts as failed and not as closed.
    if (this.status !== TransportStatus.CLOSED) {
      this.#counter.setParams({ code, transport, humanizedCloseCode: getCloseCodeName(code), reason, offline });
      this.#counter.send(this.#isConnecting ? "connection_failed" : "connection_closed");
    }
    if (offline) return this.#closeInstead(CloseCode.OFFLINE, "offline");
    if (code === CloseCode.UNAUTHORIZED) {
      // The count does not yet include the present refusal: the first in a row is judged with 0,
      // the second with 1.
      const refusal = getFinalRefusal({
        closeCode: code,
        closeReason: reason,
        refusals: this.unauthorizeCounts,
        transportInfo: this.service.createTransportInfo(),
      });
      if (refusal) {
        this.dispatchError(refusal.error);
        return this.#closeInstead(CloseCode.STOP, refusal.stopReason);
      }
      this.service.handleAuthError();
      // Marks the session for renewal, which the next open() asks for before it connects.
      this.#signIn.shouldUpdateAuth = true;
      // In a team build refusals are not counted, so the number given to getFinalRefusal does not
      // grow.
      if (!isTeamBuild) this.unauthorizeCounts += 1;
    } else {
      // Logged before the reset below, because the log entry carries the count. Being offline is
      // no failure worth an entry.
      if (this.#isConnecting && code !== CloseCode.OFFLINE) this.#logFailedConnection();
      this.unauthorizeCounts = 0;
    }
    // The test for STOP keeps the replacing close from being replaced once more.
    if (code !== CloseCode.STOP && this.#deactivated) return this.#closeInstead(CloseCode.STOP, "app deactivated");
    return this.changeStatus(TransportStatus.CLOSED);
  }

  /** The second close brings a closed status of its own; the present one goes no further. */
  #closeInstead(code: number, reason: string): typeof stopPropagation {
    this.close(code, reason);
    return stopPropagation;
  }

  #logFailedConnection(): void {
    const { lastCloseCode: code, lastCloseReason: reason, connectionId, unauthorizeCounts: authCount } = this;
    const humanizedCloseCode = getCloseCodeName(code);
    logAppError(this.createConnectionError(), {
      source: "backend",
      level: "warn",
      sourceMethod: "handleStatusChanged",
      message: this.#connectionTryByUser ? "Connection by user action was failed" : "Connection in online was failed",
      additional: {
        ...this.service.createTransportInfo(),
        authCount,
        humanizedCloseCode,
        code,
        reason,
        connectionId,
      },
    });
  }
}
