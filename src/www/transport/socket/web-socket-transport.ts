/*
 * Wraps a browser WebSocket so that its owner sees only status changes, incoming data and the last
 * close code. Call setup before open, since open throws without a URL. Opening, a remote close, a
 * timeout and a local close all lead through the same teardown, which drops the old socket before
 * anything else can come from it. The object can be opened again after a close.
 */
import { OneShotTimer } from "#shared/async/one-shot-timer.ts";
import { TransportError } from "#shared/errors/transport-error.ts";
import { Signal } from "#shared/signal/signal.ts";
import { CloseCode } from "./close-code.ts";
import { getErrorMessage, MalformedPacketError, TransportNotReadyError } from "./socket-errors.ts";
import { TransportStatus } from "./transport-status.ts";

export type SocketData = string | ArrayBuffer;

const defaultOpenTimeout = 2000;

/** One browser socket at a time, with a limit on how long it may take to open. */
export class WebSocketTransport {
  readonly onStatusChanged = new Signal<TransportStatus>();
  readonly onMessage = new Signal<SocketData>();
  status: TransportStatus = TransportStatus.CLOSED;
  lastCloseCode: number = CloseCode.STOP;
  lastCloseReason = "";
  #url: string | undefined;
  #binaryType: BinaryType = "arraybuffer";
  #socket: WebSocket | undefined;
  #connectionTimer: OneShotTimer | undefined;

  setup(url: string, binaryType: BinaryType = "arraybuffer"): void {
    this.#url = url;
    this.#binaryType = binaryType;
  }

  open(timeout = defaultOpenTimeout): void {
    if (!this.#url) throw new TransportError("Websocket: Url was not specified");
    // Replaces the old socket without announcing CLOSED: listeners go straight to CONNECTING.
    if (this.#socket) this.#destroy(CloseCode.STOP, "reconnecting");
    this.#changeStatus(TransportStatus.CONNECTING);
    try {
      const socket = new WebSocket(this.#url);
      socket.binaryType = this.#binaryType;
      socket.onopen = () => {
        this.#connectionTimer?.cancel();
        this.#changeStatus(TransportStatus.OPEN);
      };
      socket.onclose = ({ code, reason }) => this.close(code, reason);
      socket.onmessage = ({ data }) => this.onMessage.dispatch(data);
      this.#socket = socket;
      this.#connectionTimer = new OneShotTimer(
        () => this.close(CloseCode.CONNECTING_TIMEOUT, "Websocket: connection timeout"),
        timeout,
      );
    } catch (error) {
      // The constructor throws on a URL it can't accept. That ends as a close with STOP, so the
      // caller of open learns of it by status, not by an exception.
      this.close(CloseCode.STOP, getErrorMessage(error));
    }
  }

  close(code: number = CloseCode.NORMAL, reason = ""): void {
    // The teardown comes first, so listeners that hear CLOSED already find the new close code and
    // reason and may call open at once.
    this.#destroy(code, reason);
    this.#changeStatus(TransportStatus.CLOSED);
  }

  send(data: string | Uint8Array<ArrayBuffer>): void {
    const socket = this.#socket;
    if (!socket) throw this.#notReady("Websocket: websocket instance doesn't exists");
    // The browser's send throws while connecting and silently drops data once closing, so both
    // states are turned into an error here.
    if (socket.readyState !== WebSocket.OPEN) {
      throw this.#notReady(`Websocket: not ready, [readyState=${socket.readyState}]`);
    }
    try {
      socket.send(data);
    } catch (error) {
      throw error instanceof Error ? new MalformedPacketError(`Websocket: ${error.message}`, error.stack) : error;
    }
  }

  #notReady(message: string): TransportNotReadyError {
    return new TransportNotReadyError(this.lastCloseCode, this.lastCloseReason, message);
  }

  #changeStatus(status: TransportStatus): void {
    this.status = status;
    this.onStatusChanged.dispatch(status);
  }

  #destroy(code: number, reason: string): void {
    this.#connectionTimer?.cancel();
    this.lastCloseCode = code;
    this.lastCloseReason = reason;
    const socket = this.#socket;
    if (!socket) return;
    this.#socket = undefined;
    // Handlers go before the close; otherwise the late close event of this socket would tear down
    // the one opened after it.
    socket.onopen = socket.onclose = socket.onmessage = null;
    // The code stays local: close gets no argument, as browsers accept only 1000 and 3000 to 4999
    // there, and -1 would throw.
    if (socket.readyState === WebSocket.CONNECTING || socket.readyState === WebSocket.OPEN) socket.close();
  }
}
