/*
 * Times a message's round trip through the push socket stack to a local server, next to a
 * yardstick that sends JSON over a bare socket to the same server. The server replies to both with
 * one body serialized in advance, so the difference lies in the client's work. The setup runs on
 * import and waits until both connections can be used; the two measured functions then reuse them.
 */
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { WebSocket, WebSocketServer } from "ws";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { PellunChannelConfig } from "#www/transport/auth/pellun-channel-config.ts";
import { encodeDataFrame } from "#www/transport/push/push-frame-codec.ts";
import { PushJsonMarshaller } from "#www/transport/push/push-json-marshaller.ts";
import { PushSocketConnection } from "#www/transport/push/push-socket-connection.ts";
import { PushSocketService } from "#www/transport/push/push-socket-service.ts";
import { WebSocketTransport } from "#www/transport/socket/web-socket-transport.ts";
import { createMessageRequests } from "./message-requests.ts";

// Done before the transport is created, so whatever reads the global WebSocket from then on gets
// this class.
Object.assign(globalThis, { WebSocket });
/**
 * Port 0 lets the system choose a free port, which can be read only once the server listens.
 */
const server = new WebSocketServer({ port: 0, host: "127.0.0.1" });
await once(server, "listening");
const address = `ws://127.0.0.1:${(server.address() as AddressInfo).port}/`;

const answer = new PushJsonMarshaller().serialize({ Status: 1, MessageInfo: { Timestamp: 1, SeqNo: 1 } });
/** The id of a request as the answer repeats it: it stands between the service's index and the name of the method. */
const getRequestId = (frame: Buffer) => frame.subarray(3, frame.indexOf("push") - 1);

server.on("connection", socket => {
  socket.send('{"operation":"ping","server-interval-sec":600}');
  socket.send('{"operation":"subscribed","service":"m:t","subscription-id":"s"}');
  // The reply repeats the id cut out of the request, by which an answer can be matched to its
  // call.
  socket.on("message", data =>
    socket.send(Buffer.concat([Buffer.from([3, 0x91]), getRequestId(data as Buffer), answer])),
  );
});

/**
 * Only these fields exist behind the cast further down; reading another one gives undefined.
 */
const config = { id: "bench", name: "m", tags: "t", session: "s", userAgent: "bench", setServices: () => 0 };
const transport = new WebSocketTransport();
transport.setup(address);
const traffic = { addIncoming: () => {}, addOutgoing: () => {} };
const service = new PushSocketService(
  new PushSocketConnection(transport),
  traffic,
  config as unknown as PellunChannelConfig,
);
/**
 * Can be taken off its object because it works through closures and never uses `this`.
 */
const { sendMessage } = createMessageRequests(service);
service.open();
const bareSocket = new WebSocket(address);
await once(bareSocket, "open");
// Waiting here keeps the opening of the connection out of the first measured send.
while (!service.isReady) await new Promise(resolve => setTimeout(resolve, 5));

const message: MessageRecord = {
  type: "plain",
  chatId: "anna_boris",
  messageId: "0f8fad5b-d9cb-469f-a165-70867728950e",
  timestamp: 1767164400000999,
  from: { guid: "anna" },
  version: 0,
  data: { text: { message_text: "Could you look at the second drawing before noon?" } },
};
/**
 * The last two bytes are the serialized empty object; without them a head is left to which the
 * yardstick appends its JSON, and in which the server still finds "push".
 */
const head = encodeDataFrame(1, 0, "push", new PushJsonMarshaller().serialize({})).subarray(0, -2);

export const name = "sending a message and hearing that it is stored, against JSON over a bare socket";

export const ours = (): Promise<unknown> => sendMessage(message);

export async function yardstick(): Promise<unknown> {
  // Listens before sending, so the answer cannot slip by.
  const received = once(bareSocket, "message");
  bareSocket.send(Buffer.concat([head, Buffer.from(JSON.stringify({ Plain: message }))]));
  const [data] = (await received) as [Buffer];
  // The reply begins with binary bytes, so parsing starts at the first brace.
  return JSON.parse(data.toString("utf8", data.indexOf("{")));
}
