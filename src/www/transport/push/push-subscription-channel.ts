/*
 * Runs one named service over a push connection, taking only the operations and pushes that bear
 * its name. An open connection is not enough to be ready: the channel is first CONNECTING and
 * becomes OPEN when the server confirms the subscription, while a timer closes the connection if
 * that takes too long. Requests are rejected until then. Payloads are counted and marshalled both
 * ways; answers settle the promise of their request, and pushes go out through onMessage.
 */
import { OneShotTimer } from "#shared/async/one-shot-timer.ts";
import type { PushOperation } from "#shared/protocol/push-frame.ts";
import { Signal } from "#shared/signal/signal.ts";
import type { ChannelOpenOptions, RequestOptions } from "#www/transport/proxy/channel-service.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { TransportNotReadyError } from "#www/transport/socket/socket-errors.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import type { PushJsonMarshaller } from "./push-json-marshaller.ts";
import type { OnFrameId, PushSocketConnection } from "./push-socket-connection.ts";
import type { TrafficCounter } from "./ws-traffic-counter.ts";

/**
 * How long the server may take to confirm the subscription once the connection is open.
 */
const subscriptionTimeout = 5000;

export interface SubscriptionChannelOptions {
  name: string;
  tags: string;
  marshaller: PushJsonMarshaller;
  trafficCounter: TrafficCounter;
  connection: PushSocketConnection;
}

/** One service subscribed to inside the session: its requests and its pushes. */
export class PushSubscriptionChannel<Message = unknown> {
  readonly onMessage = new Signal<Message>();
  readonly onStatusChanged = new Signal<TransportStatus>();
  readonly onError = new Signal<unknown>();
  status: TransportStatus = TransportStatus.CLOSED;
  /**
   * Negative until setIndex is called, and request rejects as long as it is.
   */
  index = -1;
  subscribed = false;
  /**
   * Survives a lost connection and is replaced by the next confirmation.
   */
  subscriptionId: string | undefined;
  protected readonly connection: PushSocketConnection;
  readonly #name: string;
  readonly #marshaller: PushJsonMarshaller;
  readonly #trafficCounter: TrafficCounter;
  #subscriptionTimer: OneShotTimer | undefined;

  constructor({ name, tags, marshaller, trafficCounter, connection }: SubscriptionChannelOptions) {
    // Name "chat" with tags "a" gives "chat:a"; with empty tags it is "chat", without a colon. The
    // result must equal the service name that the server puts in its frames.
    this.#name = [name, tags].filter(Boolean).join(":");
    this.#marshaller = marshaller;
    this.#trafficCounter = trafficCounter;
    this.connection = connection;
    connection.onOperation.addListener(operation => this.#handleOperation(operation));
    connection.onPush.addListener(({ header, payload }) => {
      // An empty payload is dropped before it is counted or parsed.
      if (header.service === this.#name && payload.length > 0) this.#handlePush(payload);
    });
    connection.onStatusChanged.addListener(status => this.#handleConnectionStatus(status));
  }

  get isReady(): boolean {
    return this.status === TransportStatus.OPEN;
  }

  get lastCloseCode(): number {
    return this.connection.lastCloseCode;
  }

  get lastCloseReason(): string {
    return this.connection.lastCloseReason;
  }

  setIndex(index: number): void {
    this.index = index;
  }

  getName(): string {
    return this.#name;
  }

  open(options?: ChannelOpenOptions): void {
    this.connection.open(options);
  }

  /**
   * Closes the whole connection, not just this subscription.
   */
  close(code?: number, reason?: string): void {
    this.connection.close(code, reason);
  }

  async request(record: object, method = "", onRequest?: OnFrameId, options?: RequestOptions): Promise<unknown> {
    // The method is async, so this reaches the caller as a rejection. The last close code and
    // reason tell why the channel is not ready.
    if (!this.isReady || this.index < 0) throw new TransportNotReadyError(this.lastCloseCode, this.lastCloseReason);
    const payload = this.#marshaller.serialize(record);
    this.#trafficCounter.addOutgoing(payload);
    // The index tells the connection which service the request is for. If this rejects, only the
    // outgoing bytes have been counted.
    const answer = await this.connection.sendRequest(payload, this.index, method, options, onRequest);
    this.#trafficCounter.addIncoming(answer);
    return this.#marshaller.deserialize(answer);
  }

  protected handleError(error: unknown): void {
    this.onError.dispatch(error);
  }

  protected handleUnsubscribed(_message: string | undefined): void {
    this.close(CloseCode.STOP, "unsubscribed");
  }

  #changeStatus(status: TransportStatus): void {
    // Set before the dispatch, so that listeners who read isReady see the new state.
    this.status = status;
    this.onStatusChanged.dispatch(status);
  }

  #handleConnectionStatus(status: TransportStatus): void {
    if (status === TransportStatus.OPEN) {
      if (!this.subscribed) this.#waitForSubscription();
      if (this.status === TransportStatus.CLOSED) this.#changeStatus(TransportStatus.CONNECTING);
      return;
    }
    // Without this, a timer from the lost connection could close the one that follows it.
    this.#subscriptionTimer?.cancel();
    // A subscription does not outlive its connection: the server has to confirm it anew.
    this.subscribed = false;
    this.#changeStatus(status);
  }

  #waitForSubscription(): void {
    // Keeps a single timer running, since an older one would fire too early for this wait.
    this.#subscriptionTimer?.cancel();
    this.#subscriptionTimer = new OneShotTimer(
      () => this.close(CloseCode.CONNECTING_TIMEOUT, "subscription timeout"),
      subscriptionTimeout,
    );
  }

  #handleOperation(operation: PushOperation): void {
    if (operation.operation === "subscribed" && operation.service === this.#name) {
      this.#subscriptionTimer?.cancel();
      this.subscribed = true;
      // Stored before the status changes, so listeners who react to OPEN can already send the new
      // id.
      this.subscriptionId = operation["subscription-id"];
      if (!this.isReady && this.connection.status === TransportStatus.OPEN) this.#changeStatus(TransportStatus.OPEN);
    } else if (operation.operation === "unsubscribe" && operation.service === this.#name) {
      this.handleUnsubscribed(operation.message);
    }
  }

  #handlePush(payload: Uint8Array<ArrayBuffer>): void {
    // Counted before parsing, so broken payloads are part of the traffic too.
    this.#trafficCounter.addIncoming(payload);
    let message: Message;
    try {
      message = this.#marshaller.deserialize(payload) as Message;
    } catch (error) {
      this.handleError(error);
      return;
    }
    // Outside the try, so an exception from a listener is not taken for a broken payload.
    this.onMessage.dispatch(message);
  }
}
