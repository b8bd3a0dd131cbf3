/*
 * Accepts WebSocket connections on one path and serves each until it closes. An upgrade leads to
 * `#open`, which turns unknown callers away or registers a session with the hub and the presence
 * list. From then on each message passes through `#receive`, which decodes it, applies a fault if
 * one is set for the method, and sends what `#answer` returns. `#leave` takes the registrations
 * back.
 */
import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { type RawData, type WebSocket, WebSocketServer } from "ws";
import type { Faults } from "#service/control/faults.ts";
import { findCaller } from "#service/web/caller.ts";
import { ProxyStatusCode, PushCloseReason, unauthorizedCloseCode } from "#shared/protocol/push-frame.ts";
import { decodeRequest, encodeAnswer, encodeProxyStatus, parsePayload, type RequestFrame } from "./frames.ts";
import type { Hub } from "./hub.ts";
import { answer, type RequestContext } from "./methods.ts";
import { Session } from "./session.ts";

const socketPath = "/v2/subscribe/websocket";
const maxFrame = 1024 * 1024;

/**
 * What all sockets share; `#answer` adds the session and its guid for each request.
 */
type Parts = Omit<RequestContext, "session" | "guid"> & { hub: Hub; faults: Faults };

/** The messenger's socket: operations as text, requests and answers as binary frames. */
export class PushSocket {
  readonly #parts: Parts;
  readonly #sockets = new WebSocketServer({ noServer: true, maxPayload: maxFrame, perMessageDeflate: false });

  constructor(parts: Parts) {
    this.#parts = parts;
  }

  /**
   * An arrow function, so that it keeps `this` when passed on as a listener. There is no response
   * object during an upgrade, hence the 404 written by hand.
   */
  readonly upgrade = (request: IncomingMessage, connection: Duplex, head: Buffer): void => {
    if (!request.url?.startsWith(socketPath)) connection.end("HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\n");
    else this.#sockets.handleUpgrade(request, connection, head, socket => this.#open(socket, request, connection));
  };

  #open(socket: WebSocket, request: IncomingMessage, connection: Duplex): void {
    // Nothing to do about a broken connection; frames over the limit are answered with the close code 1009.
    socket.on("error", () => {});
    const { world, hub } = this.#parts;
    // Checked after the handshake, so a refusal reaches the client as a close code with a reason.
    const caller = findCaller(world, request);
    if (!caller) {
      const isKnown = request.headers.authorization ?? request.headers.cookie;
      const reason = isKnown ? PushCloseReason.COOKIE_AUTH_FAILED : PushCloseReason.NO_CREDENTIALS;
      socket.close(unauthorizedCloseCode, reason);
      return;
    }
    // The constructor already sends a ping and the subscriptions, so these precede whatever the
    // hub sends.
    const session = new Session(socket, connection, caller, servicesOf(request.url ?? ""));
    hub.add(session);
    world.presence.enter(session.guid);
    socket.on("close", () => this.#leave(session));
    socket.on("message", (data, isBinary) => this.#receive(session, data, isBinary));
  }

  #leave(session: Session): void {
    const { world, hub, calls } = this.#parts;
    hub.remove(session);
    calls.leave(session);
    world.presence.leave(session.guid);
    // Looked at only after `presence.leave`: whoever still counts as online keeps the old
    // `lastSeen`.
    const person = world.people.get(session.guid);
    if (!person || world.presence.isOnline(session.guid)) return;
    person.lastSeen = world.clock.next();
    world.savePerson(person);
  }

  #receive(session: Session, data: RawData, isBinary: boolean): void {
    const frame = isBinary && Buffer.isBuffer(data) ? decodeRequest(data) : undefined;
    if (!frame) {
      // Without a decoded frame there is no request id to answer to, so the error goes out as an
      // operation.
      session.operate({ operation: "pellunws-error", message: "Malformed frame" });
      return;
    }
    const fault = this.#parts.faults.take(frame.method);
    // The client hears nothing, and the method is not carried out either.
    if (fault?.silent) return;
    const carryOut = () => {
      // A fault with a status takes the place of the method, which then does not run.
      const reply = fault?.status === undefined ? this.#answer(session, frame) : { Status: fault.status };
      const { requestId } = frame;
      const encoded = typeof reply === "object" ? encodeAnswer(requestId, reply) : encodeProxyStatus(requestId, reply);
      this.#parts.world.store.afterCommit(() => session.send(encoded));
    };
    // The delay holds back the method itself and not just its reply, so later requests can
    // overtake it.
    if (fault?.delay) setTimeout(carryOut, fault.delay);
    else carryOut();
  }

  #answer(session: Session, { serviceIndex, method, payload }: RequestFrame): object | ProxyStatusCode {
    try {
      const request = parsePayload(payload);
      // The index points into the services named in the URL: with two of them, only 0 and 1 are
      // valid.
      if (session.services[serviceIndex] === undefined || typeof request !== "object" || !request) {
        return ProxyStatusCode.BACKEND_NOT_FOUND;
      }
      const context = { ...this.#parts, session, guid: session.guid };
      return answer(context, method, request) ?? ProxyStatusCode.BACKEND_NOT_FOUND;
    } catch (error) {
      // Broken JSON is the client's mistake and is not logged. Either way the error ends here as a
      // status and does not escape into the socket's listener.
      if (!(error instanceof SyntaxError)) console.error(error);
      return ProxyStatusCode.INTERNAL;
    }
  }
}

/** Read by hand: service names hold plus signs, which clients do not always encode. */
function servicesOf(url: string): string[] {
  const value = /[?&]service=([^&]*)/.exec(url)?.[1] ?? "";
  try {
    return decodeURIComponent(value).split(",").filter(Boolean);
  } catch {
    return [];
  }
}
