/*
 * Measures decoding one pushed text message, from raw frame to typed event, against a plain
 * MessagePack and JSON decode of the same bytes. The frame is built once at load time, so neither
 * function pays for the encoding.
 */
import { decode, encode } from "@msgpack/msgpack";
import { PushFrameType, payloadHeaderLength } from "#shared/protocol/push-frame.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { decodePushFrame } from "#www/transport/push/push-frame-codec.ts";
import { PushJsonMarshaller } from "#www/transport/push/push-json-marshaller.ts";
import { decodeServerMessage } from "./decode-server-message.ts";

const service = "messenger:version5*common+version5*main";
const marshaller = new PushJsonMarshaller();
const text = "Could you look at the second drawing before noon? The handle is still 3 mm too short.";
const message: ServerMessage = {
  ClientMessage: {
    Plain: { ChatId: "anna_boris", PayloadId: "0f8fad5b-d9cb-469f-a165-70867728950e", Text: { MessageText: text } },
  },
  ServerMessageInfo: {
    From: { Guid: "anna", DisplayName: "Anna Berg", AvatarId: "a1", Version: 7 },
    Timestamp: 1767164400000000,
    SeqNo: 4711,
    PrevTimestamp: 1767164390000000,
    Version: 1,
    Views: 1,
  },
};

/**
 * The frame starts with one byte for its type, followed by a MessagePack array holding the service
 * name.
 */
const header = [PushFrameType.PUSH, ...encode([service])];
const payload = marshaller.serialize(message);
/**
 * Built from a plain array, the frame owns its buffer from offset 0, so `frame.buffer` below holds
 * exactly these bytes.
 */
const frame = new Uint8Array([...header, ...payload]);
const decoder = new TextDecoder();

export const name = "pushed text message into its event, against a MessagePack library and JSON alone";

export function ours(): unknown {
  const { payload: data } = decodePushFrame(frame.buffer);
  return decodeServerMessage(marshaller.deserialize(data) as ServerMessage, true);
}

export function yardstick(): unknown {
  // Skips the type byte and stops where the payload begins, as `decode` expects a single value
  // without trailing bytes.
  decode(frame.subarray(1, header.length));
  // The payload opens with a header of its own, which has to be skipped before the JSON text.
  // `subarray` makes a view, so no copying is measured.
  return JSON.parse(decoder.decode(frame.subarray(header.length + payloadHeaderLength)));
}
