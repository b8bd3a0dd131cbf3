/*
 * Speaks the push protocol over a WebSocket for tests. Each arriving frame goes through
 * `#receive`, which files it as a text operation, a pushed message or an answer to a request, and
 * then wakes everybody waiting in `until`. Requests and answers are matched by a number that
 * counts up for each client.
 */
import { once } from "node:events";
import { WebSocket } from "ws";
import type { ClientMessage } from "#shared/protocol/client-message.ts";
import { PushFrameType } from "#shared/protocol/push-frame.ts";
import type { PushAnswer } from "#shared/protocol/requests.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { TransportMethod } from "#shared/protocol/transport-method.ts";
import { encodePayload, parsePayload } from "./push/frames.ts";

const serviceName = "messenger:version5*common+version5*main";

/** A signed-in client on a real socket, as small as tests need it. */
export class TestClient {
  readonly socket: WebSocket;
  /** Text operations and pushed messages in the order of their arrival. */
  readonly operations: Record<string, unknown>[] = [];
  readonly pushed: ServerMessage[] = [];
  /**
   * Requests still waiting, by id. The parameter type `never` lets resolvers for different answer
   * types share one map.
   */
  readonly #answers = new Map<number, (answer: never) => void>();
  #lastId = 0;
  #watchers: (() => void)[] = [];

  private constructor(port: number, authorization: string) {
    const address = `ws://127.0.0.1:${port}/v2/subscribe/websocket?service=${encodeURIComponent(serviceName)}`;
    this.socket = new WebSocket(address, { headers: { authorization } });
    this.socket.on("message", (data: Buffer, isBinary) => this.#receive(data, isBinary));
  }

  /**
   * Ready only after the server's `subscribed` operation, not as soon as the socket opens.
   */
  static async open(port: number, token: string): Promise<TestClient> {
    const client = new TestClient(port, `OAuth ${token}`);
    await client.until(() => client.operations.some(({ operation }) => operation === "subscribed"));
    return client;
  }

  /**
   * For connections the server is expected to close; gives the close code and the reason as text.
   */
  static async refused(port: number, token: string): Promise<[code: number, reason: string]> {
    const [code, reason] = await once(new TestClient(port, `OAuth ${token}`).socket, "close");
    return [code as number, String(reason)];
  }

  request<Answer>(method: string, record: object): Promise<Answer> {
    const id = ++this.#lastId;
    const answer = new Promise<Answer>(resolve => this.#answers.set(id, resolve));
    // The four zeros are room for the id, written big-endian at offset 4. The method's length
    // shares a byte with 0xa0, which leaves five bits: names must be ASCII and at most 31
    // characters long.
    const head = Buffer.from([PushFrameType.DATA, 0x93, 0, 0xce, 0, 0, 0, 0, 0xa0 | method.length]);
    head.writeUInt32BE(id, 4);
    this.socket.send(Buffer.concat([head, Buffer.from(method), encodePayload(record)]));
    return answer;
  }

  push(message: ClientMessage): Promise<PushAnswer> {
    return this.request(TransportMethod.PUSH, message);
  }

  /** The first pushed message that passes the test, now or later. */
  async received(test: (message: ServerMessage) => unknown): Promise<ServerMessage> {
    // `pushed` is never emptied, so a message from long before the call can match too.
    await this.until(() => this.pushed.some(test));
    return this.pushed.find(test) as ServerMessage;
  }

  async until(test: () => boolean): Promise<void> {
    // Tests again after each frame and has no time limit of its own.
    while (!test()) await new Promise<void>(resolve => this.#watchers.push(resolve));
  }

  close(): void {
    this.socket.close();
  }

  #receive(data: Buffer, isBinary: boolean): void {
    if (!isBinary) {
      this.operations.push(JSON.parse(data.toString()));
    } else if (data[0] === PushFrameType.PUSH) {
      // The payload follows a name of variable length: with a length of 10 it starts at byte 15.
      const nameLength = data.readUInt16BE(3);
      this.pushed.push(parsePayload(data.subarray(5 + nameLength)) as ServerMessage);
    } else {
      this.#answer(data);
    }
    const watchers = this.#watchers;
    this.#watchers = [];
    for (const watcher of watchers) watcher();
  }

  #answer(data: Buffer): void {
    // An id comes either after 0xce as four bytes, with the rest from byte 7, or as byte 2 itself,
    // with the rest from byte 3. An id of 5 can come the short way although `request` writes the
    // long one.
    const long = data[2] === 0xce;
    const id = long ? data.readUInt32BE(3) : (data[2] ?? 0);
    const rest = data.subarray(long ? 7 : 3);
    // Another frame type resolves the request too, with its status in `proxyStatus`, so a test
    // sees a refusal as a value and not as an exception.
    const answer = data[0] === PushFrameType.DATA ? parsePayload(rest) : { proxyStatus: rest[0] };
    this.#answers.get(id)?.(answer as never);
    this.#answers.delete(id);
  }
}
