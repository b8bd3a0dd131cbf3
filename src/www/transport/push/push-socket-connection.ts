/*
 * Runs requests, pushes and pings over one web socket. An open socket is not enough: the status
 * turns OPEN with the first ping, and a watchdog closes the socket when the next ping is overdue.
 * Text messages carry operations, binary ones carry frames; answers find their request by its id,
 * while pushes and other operations go out as signals. A close or a new open() fails the requests
 * still waiting.
 */
import { OneShotTimer } from "#shared/async/one-shot-timer.ts";
import { RequestCorrelator } from "#shared/async/request-correlator.ts";
import { PushFrameType, type PushOperation } from "#shared/protocol/push-frame.ts";
import { Signal } from "#shared/signal/signal.ts";
import type { ChannelOpenOptions, RequestOptions } from "#www/transport/proxy/channel-service.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { parseJsonMessage } from "#www/transport/socket/parse-json-message.ts";
import {
  ConnectionClosedError,
  getErrorMessage,
  MalformedPacketError,
  TransportNotReadyError,
} from "#www/transport/socket/socket-errors.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import type { SocketData, WebSocketTransport } from "#www/transport/socket/web-socket-transport.ts";
import { ProxyStatusError, PushErrorOperationError } from "./push-errors.ts";
import { decodePushFrame, encodeDataFrame, type PushFrame } from "./push-frame-codec.ts";

/**
 * Milliseconds from the opening of the socket to the first ping.
 */
const firstPingTimeout = 5000;
/**
 * Seconds, as in the ping message; used when a ping names no usable interval.
 */
const defaultPingInterval = 60;
/** A ping may come this much later than announced. */
const pingTolerance = 1.3;

export type OnFrameId = (ids: { reqId: number }) => void;

type PushedFrame = Extract<PushFrame, { type: typeof PushFrameType.PUSH }>;

/** The session on the socket: alive while pings come; matches answers to requests. */
export class PushSocketConnection {
  readonly onError = new Signal<unknown>();
  readonly onStatusChanged = new Signal<TransportStatus>();
  readonly onPush = new Signal<PushedFrame>();
  readonly onOperation = new Signal<PushOperation>();
  status: TransportStatus = TransportStatus.CLOSED;
  /**
   * True as soon as the socket is open, thus earlier than the OPEN status, which waits for a ping.
   */
  isTransportOpened = false;
  readonly #socket: WebSocketTransport;
  readonly #requests = new RequestCorrelator<number, Uint8Array<ArrayBuffer>>();
  #pingTimer: OneShotTimer | undefined;

  constructor(socket: WebSocketTransport) {
    this.#socket = socket;
    socket.onMessage.addListener(data => this.#handleMessage(data));
    socket.onStatusChanged.addListener(status => this.#handleSocketStatus(status));
  }

  get lastCloseCode(): number {
    return this.#socket.lastCloseCode;
  }

  get lastCloseReason(): string {
    return this.#socket.lastCloseReason;
  }

  open({ transportOpenTimeoutMS }: ChannelOpenOptions = {}): void {
    // Answers from the former socket can no longer come, so its requests fail now instead of
    // hanging or running into their timeouts.
    this.#requests.drop(new ConnectionClosedError(CloseCode.STOP, "reconnect"));
    // A socket that is replaced gives no close event: its watchdog must not end the new one.
    this.#pingTimer?.cancel();
    this.isTransportOpened = false;
    this.#changeStatus(TransportStatus.CONNECTING);
    try {
      this.#socket.open(transportOpenTimeoutMS);
    } catch (error) {
      // An exception on opening is turned into a close with STOP, so callers of open() need no
      // error handling of their own.
      this.close(CloseCode.STOP, getErrorMessage(error));
    }
  }

  /**
   * Only asks the socket to close; timer, requests and status are dealt with when the socket
   * reports it.
   */
  close(code?: number, reason?: string): void {
    this.#socket.close(code, reason);
  }

  send(data: Uint8Array<ArrayBuffer>): void {
    // Refuses data in the time between the opening of the socket and the first ping as well.
    if (this.status !== TransportStatus.OPEN) {
      throw new TransportNotReadyError(this.lastCloseCode, this.lastCloseReason);
    }
    this.#socket.send(data);
  }

  sendRequest(
    payload: Uint8Array,
    serviceIndex: number,
    method = "",
    { timeout }: RequestOptions = {},
    onRequest?: OnFrameId,
  ): Promise<Uint8Array<ArrayBuffer>> {
    // The correlator supplies the id, and its promise settles with the DATA or PROXY_STATUS frame
    // that carries the same id.
    return this.#requests.request(reqId => {
      // Told before sending, so the caller knows the id before an answer can arrive.
      onRequest?.({ reqId });
      this.send(encodeDataFrame(reqId, serviceIndex, method, payload));
      return reqId;
    }, timeout);
  }

  #changeStatus(status: TransportStatus): void {
    this.status = status;
    this.onStatusChanged.dispatch(status);
  }

  #handleSocketStatus(status: TransportStatus): void {
    if (status === TransportStatus.OPEN) {
      this.isTransportOpened = true;
      // The status stays CONNECTING here; without a ping in time the watchdog closes the socket.
      this.#waitForPing(firstPingTimeout);
    } else if (status === TransportStatus.CLOSED) {
      this.#pingTimer?.cancel();
      // Waiting requests fail before the closed status goes out, so its listeners do not meet
      // requests of the dead session.
      this.#requests.drop(new ConnectionClosedError(this.lastCloseCode, this.lastCloseReason));
      this.isTransportOpened = false;
      this.#changeStatus(TransportStatus.CLOSED);
    }
  }

  #waitForPing(timeout: number): void {
    // One watchdog at a time: a timer left running would close a connection whose pings arrive on
    // time.
    this.#pingTimer?.cancel();
    this.#pingTimer = new OneShotTimer(() => this.close(CloseCode.CONNECTING_TIMEOUT, "connection timeout"), timeout);
  }

  #handleMessage(data: SocketData): void {
    try {
      if (typeof data === "string") this.#handleOperation(parseJsonMessage(data));
      else if (data instanceof ArrayBuffer) this.#handleFrame(decodePushFrame(data));
      else throw new MalformedPacketError("Unknown packet");
    } catch (error) {
      // A message that cannot be read is reported and skipped; the socket stays open for those
      // that follow.
      this.onError.dispatch(error);
    }
  }

  #handleOperation(message: unknown): void {
    const operation = message as PushOperation;
    if (typeof operation.operation !== "string") throw new MalformedPacketError("Not an operation");
    // Pings and service errors are used up here; only the remaining operations reach onOperation.
    if (operation.operation === "ping") this.#handlePing(operation["server-interval-sec"]);
    else if (operation.operation === "pellunws-error") this.onError.dispatch(new PushErrorOperationError(operation));
    else this.onOperation.dispatch(operation);
  }

  #handlePing(interval: unknown): void {
    // A missing, non-numeric, zero or negative interval falls back to 60 seconds.
    const seconds = typeof interval === "number" && interval > 0 ? interval : defaultPingInterval;
    // An interval of 60 seconds allows 78000 ms until the next ping, 10 seconds allows 13000 ms.
    this.#waitForPing(Math.ceil(1000 * pingTolerance * seconds));
    // Only the first ping of a session changes the status; later ones just renew the watchdog.
    if (this.status === TransportStatus.CONNECTING) this.#changeStatus(TransportStatus.OPEN);
  }

  #handleFrame(frame: PushFrame): void {
    if (frame.type === PushFrameType.PUSH) this.onPush.dispatch(frame);
    else if (frame.type === PushFrameType.DATA) this.#requests.result(frame.header.reqId, undefined, frame.payload);
    else this.#requests.result(frame.header.reqId, new ProxyStatusError(frame.header.errorCode));
  }
}
