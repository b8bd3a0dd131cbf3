/*
 * Carries commands to the browser and brings back answers and events. Each command gets a number
 * and waits in a map until an answer with that number settles it. Incoming bytes are gathered
 * until a zero byte ends the message; what has no number is passed on as an event of its session.
 * When either pipe fails or closes, all waiting commands are rejected.
 */
import { EventEmitter } from "node:events";
import type { Readable, Writable } from "node:stream";
import { MessageParts } from "./message-parts.ts";

interface Answer {
  id?: number;
  sessionId?: string;
  method?: string;
  params?: Record<string, unknown>;
  result?: unknown;
  error?: { message: string };
}

export type DevtoolsEvent = Record<string, unknown>;

/** The browser's DevTools protocol over a pair of pipes: messages are JSON, each ended by a zero byte. */
export class DevtoolsPipe {
  /** Events by session id; the browser's own session has the name "". */
  readonly events = new EventEmitter().setMaxListeners(0);
  #lastId = 0;
  #pending = new Map<number, { resolve(value: never): void; reject(error: Error): void }>();
  readonly #parts = new MessageParts();
  #output: Writable;

  constructor(output: Writable, input: Readable) {
    this.#output = output;
    output.on("error", () => this.close());
    input.on("data", (chunk: Buffer) => this.#read(chunk));
    input.on("close", () => this.close());
  }

  send<T = unknown>(method: string, params: object = {}, sessionId?: string): Promise<T> {
    const id = ++this.#lastId;
    const message = JSON.stringify(sessionId ? { id, method, params, sessionId } : { id, method, params });
    return new Promise<T>((resolve, reject) => {
      if (!this.#output.writable) return reject(new Error("The browser has ended"));
      this.#pending.set(id, { resolve, reject });
      // JSON writes a zero character as an escape, so a zero byte can only be the end of a
      // message.
      this.#output.write(`${message}\0`);
    });
  }

  close(): void {
    for (const { reject } of this.#pending.values()) reject(new Error("The browser has ended"));
    this.#pending.clear();
  }

  #read(chunk: Buffer): void {
    let start = 0;
    // A chunk may hold several messages or a piece of one. With {"id":1}, a zero byte and {"id in
    // it, end is 8, the first message is handled, start becomes 9 and the last four bytes wait for
    // the next chunk.
    for (let end = chunk.indexOf(0); end !== -1; end = chunk.indexOf(0, start)) {
      this.#parts.add(chunk.subarray(start, end));
      start = end + 1;
      this.#handle(JSON.parse(this.#parts.take()) as Answer);
    }
    if (start < chunk.length) this.#parts.add(chunk.subarray(start));
  }

  #handle({ id, sessionId = "", method, params, result, error }: Answer): void {
    if (id === undefined) {
      this.events.emit(sessionId, method, params ?? {});
      return;
    }
    const request = this.#pending.get(id);
    // Removed before it is settled; an answer nobody waits for finds no entry and is dropped.
    this.#pending.delete(id);
    if (error) request?.reject(new Error(error.message));
    else request?.resolve(result as never);
  }
}
