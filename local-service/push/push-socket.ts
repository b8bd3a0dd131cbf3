import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { type RawData, type WebSocket, WebSocketServer } from "ws";
import type { World } from "#service/model/world.ts";
import { findCaller } from "#service/web/caller.ts";
import { ProxyStatusCode, PushCloseReason, unauthorizedCloseCode } from "#shared/protocol/push-frame.ts";
import { decodeRequest, encodeAnswer, encodeProxyStatus, parsePayload } from "./frames.ts";
import type { Hub } from "./hub.ts";
import { answer } from "./methods.ts";
import { Session } from "./session.ts";

const maxFrame = 1024 * 1024;

/** The messenger's socket: operations as text, requests and answers as binary frames. */
export class PushSocket {
  readonly #world: World;
  readonly #hub: Hub;
  readonly #sockets = new WebSocketServer({ noServer: true, maxPayload: maxFrame, perMessageDeflate: false });

  constructor(world: World, hub: Hub) {
    this.#world = world;
    this.#hub = hub;
  }

  upgrade(request: IncomingMessage, connection: Duplex, head: Buffer): void {
    this.#sockets.handleUpgrade(request, connection, head, socket => this.#open(socket, request));
  }

  #open(socket: WebSocket, request: IncomingMessage): void {
    // A broken connection is only closed; `ws` answers frames over the limit with 1009.
    socket.on("error", () => {});
    const caller = findCaller(this.#world, request);
    if (!caller) {
      const sent = request.headers.authorization || request.headers.cookie;
      const reason = sent ? PushCloseReason.COOKIE_AUTH_FAILED : PushCloseReason.NO_CREDENTIALS;
      socket.close(unauthorizedCloseCode, reason);
      return;
    }
    const session = new Session(socket, caller.guid, caller.token, servicesOf(request.url ?? ""));
    this.#hub.add(session);
    socket.on("close", () => this.#hub.remove(session));
    socket.on("message", (data, isBinary) => this.#receive(session, data, isBinary));
  }

  #receive(session: Session, data: RawData, isBinary: boolean): void {
    const frame = isBinary && Buffer.isBuffer(data) ? decodeRequest(data) : undefined;
    if (!frame) {
      session.operate({ operation: "pellunws-error", message: "Malformed frame" });
      return;
    }
    const { guid } = session;
    const send = (answer: Buffer) => this.#world.store.afterCommit(() => session.send(answer));
    try {
      const request = parsePayload(frame.payload);
      const known = session.services[frame.serviceIndex] !== undefined && typeof request === "object" && request;
      const record = known && answer({ world: this.#world, hub: this.#hub, session, guid }, frame.method, request);
      if (record) send(encodeAnswer(frame.requestId, record));
      else send(encodeProxyStatus(frame.requestId, ProxyStatusCode.BACKEND_NOT_FOUND));
    } catch (error) {
      if (!(error instanceof SyntaxError)) console.error(error);
      send(encodeProxyStatus(frame.requestId, ProxyStatusCode.INTERNAL));
    }
  }
}

/** Read by hand: service names hold plus signs that clients do not always encode. */
function servicesOf(url: string): string[] {
  const value = /[?&]service=([^&]*)/.exec(url)?.[1] ?? "";
  try {
    return decodeURIComponent(value).split(",").filter(Boolean);
  } catch {
    return [];
  }
}
