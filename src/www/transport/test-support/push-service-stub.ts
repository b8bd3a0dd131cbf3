/*
 * Runs a push service inside the test process: an HTTP server that answers sign-ins and a
 * WebSocket server on the same port that speaks the binary frame protocol. Each connection is
 * recorded, greeted with a ping and a subscription unless a fault is set, and its requests go to
 * the handler registered under their method name. Tests start one stub, call reset to get the
 * default whoami handler, then change fault and handlers as they need.
 */
import { once } from "node:events";
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { decodeMulti, encode } from "@msgpack/msgpack";
import { type WebSocket, WebSocketServer } from "ws";
import { PushFrameType, payloadHeaderLength, payloadHeaderMark } from "#shared/protocol/push-frame.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import type { WhoamiAnswer } from "#shared/protocol/wire-user.ts";

type Handler = (record: Record<string, unknown>) => unknown;

export const anna = { Guid: "anna", DisplayName: "Anna", Version: 1, RegistrationStatus: "U", Uid: "1" } as const;

/**
 * A payload is the mark byte, zeros up to the header length, then the record as JSON.
 */
const packPayload = (record: unknown): Buffer =>
  Buffer.concat([
    Buffer.from([payloadHeaderMark]),
    Buffer.alloc(payloadHeaderLength - 1),
    Buffer.from(JSON.stringify(record)),
  ]);

/**
 * A frame is one type byte, the header in MessagePack, then the payload, which may be empty.
 */
const packFrame = (type: number, header: unknown[], payload: Buffer = Buffer.alloc(0)): Buffer =>
  Buffer.concat([Buffer.from([type]), encode(header), payload]);

/** The push service on a real socket, with every fault at hand. Sign-in requests go to the same port. */
export class PushServiceStub {
  /** Addresses under which clients connected, the oldest first. */
  connections: URL[] = [];
  requests: { method: string; record: Record<string, unknown> }[] = [];
  signIns = 0;
  /** What happens to the next sockets instead of a working session. */
  fault: "silent" | "not subscribed" | { code: number; reason: string } | undefined;
  /** An answer, a promise of one, or nothing for a request that stays open. */
  handlers: Record<string, Handler> = {};
  readonly #server: Server;
  readonly #sockets: WebSocketServer;
  #service = "";

  private constructor() {
    this.#server = createServer((request, response) => {
      // The body is not used but must be drained, or the end event would not come and the sign-in
      // would hang.
      request.resume().on("end", () => {
        this.signIns += 1;
        response.setHeader("content-type", "application/json");
        response.end(JSON.stringify({ data: { user: { guid: "anna", uid: "1", version: 1 } } }));
      });
    });
    this.#sockets = new WebSocketServer({ server: this.#server });
    this.#sockets.on("connection", (socket, request) => this.#accept(socket, request.url ?? ""));
  }

  static async start(): Promise<PushServiceStub> {
    const stub = new PushServiceStub();
    // Port 0 lets the system choose a free one, so the port getter has a value only once the
    // server listens.
    stub.#server.listen(0, "127.0.0.1");
    await once(stub.#server, "listening");
    return stub;
  }

  reset(): void {
    this.connections = [];
    this.requests = [];
    this.signIns = 0;
    this.fault = undefined;
    this.handlers = { whoami: (): WhoamiAnswer => ({ UserInfo: anna }) };
  }

  get port(): number {
    return (this.#server.address() as AddressInfo).port;
  }

  get openSockets(): WebSocket[] {
    // A copy, so sockets that leave the set during a loop don't disturb it.
    return [...this.#sockets.clients];
  }

  send(data: string | Buffer): void {
    for (const socket of this.openSockets) socket.send(data);
  }

  push(message: ServerMessage, service = this.#service): void {
    this.send(packFrame(PushFrameType.PUSH, [service], packPayload(message)));
  }

  closeAll(code: number, reason: string): void {
    for (const socket of this.openSockets) socket.close(code, reason);
  }

  stop(): void {
    // Open sockets are cut first, because the server finishes closing only after its connections
    // have ended.
    for (const socket of this.openSockets) socket.terminate();
    this.#server.close();
  }

  #accept(socket: WebSocket, path: string): void {
    const url = new URL(path, "ws://localhost");
    this.connections.push(url);
    // Remembers the service of the latest connection; push uses it when no service is given.
    this.#service = url.searchParams.get("service") ?? "";
    // Attached before the faults are looked at, so even a silent or unsubscribed socket has its
    // requests recorded and answered.
    socket.on("message", data => this.#answer(socket, data as Buffer));
    // Read once at connection time: a fault set later touches only sockets that connect
    // afterwards, and it stays until it is changed or reset.
    const { fault } = this;
    if (fault === "silent") return;
    if (typeof fault === "object") {
      socket.close(fault.code, fault.reason);
      return;
    }
    socket.send(JSON.stringify({ operation: "ping", "server-interval-sec": 10 }));
    if (fault === "not subscribed") return;
    const subscribed = { operation: "subscribed", service: this.#service, "subscription-id": "s1" };
    socket.send(JSON.stringify(subscribed));
  }

  async #answer(socket: WebSocket, frame: Buffer): Promise<void> {
    // The mark with three zeros shows where the payload starts. The bytes between the type byte
    // and that point are the header, whose second and third entries are the request id and the
    // method.
    const text = frame.indexOf(Buffer.from([payloadHeaderMark, 0, 0, 0]));
    const [[, reqId, method] = []] = decodeMulti(frame.subarray(1, text)) as Generator<[number, number, string]>;
    const record = JSON.parse(frame.subarray(text + payloadHeaderLength).toString());
    this.requests.push({ method: String(method), record });
    // A method without a handler gives undefined, so its request is recorded but stays open, as
    // with a handler that returns nothing.
    const answer = await this.handlers[String(method)]?.(record);
    // A number is sent as a bare status, even 0; any other truthy value is packed as data.
    if (typeof answer === "number") socket.send(packFrame(PushFrameType.PROXY_STATUS, [reqId, answer]));
    else if (answer) socket.send(packFrame(PushFrameType.DATA, [reqId], packPayload(answer)));
  }
}
