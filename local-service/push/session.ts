import { randomUUID } from "node:crypto";
import type { Duplex } from "node:stream";
import type { WebSocket } from "ws";
import type { Caller } from "#service/web/caller.ts";
import type { PushOperation } from "#shared/protocol/push-frame.ts";

const pingSeconds = 20;

/** One open socket of a signed-in person. */
export class Session {
  readonly guid: string;
  readonly token: string;
  /** Subscribed services; requests name them by index. */
  readonly services: readonly string[];
  readonly #socket: WebSocket;
  /** Until when the session follows a person, or a chat that it does not belong to. */
  readonly #watched = new Map<string, number>();
  readonly #pings: NodeJS.Timeout;
  readonly #connection: Duplex;
  #isCorked = false;

  constructor(socket: WebSocket, connection: Duplex, { guid, token }: Caller, services: readonly string[]) {
    this.#socket = socket;
    this.#connection = connection;
    this.guid = guid;
    this.token = token;
    this.services = services;
    this.#pings = setInterval(() => this.#sendPing(), pingSeconds * 1000);
    socket.on("close", () => this.dropPings());
    this.#sendPing();
    for (const service of services) {
      this.operate({ operation: "subscribed", service, "subscription-id": randomUUID() });
    }
  }

  operate(operation: PushOperation): void {
    this.#socket.send(JSON.stringify(operation));
  }

  /** Frames of one turn leave together: a call of the system for each would cost more than all the rest. */
  send(frame: Buffer): void {
    if (!this.#isCorked) {
      this.#isCorked = true;
      this.#connection.cork();
      process.nextTick(() => {
        this.#isCorked = false;
        this.#connection.uncork();
      });
    }
    this.#socket.send(frame);
  }

  close(code: number, reason: string): void {
    this.#socket.close(code, reason);
  }

  dropPings(): void {
    clearInterval(this.#pings);
  }

  watch(target: string, milliseconds: number): void {
    this.#watched.set(target, Date.now() + milliseconds);
  }

  watches(target: string): boolean {
    return (this.#watched.get(target) ?? 0) > Date.now();
  }

  #sendPing(): void {
    this.operate({ operation: "ping", "server-interval-sec": pingSeconds });
  }
}
