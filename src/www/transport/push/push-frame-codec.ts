/*
 * Translates between binary messages of the push socket and typed frames. A frame is one type
 * byte, a MessagePack array of header fields and the raw payload. The type selects which fields
 * are expected, and faults found on the way come out as MalformedPacketError.
 */
import { PushFrameType, pushFrameHeaders, requestFrameHeader } from "#shared/protocol/push-frame.ts";
import { getErrorMessage, MalformedPacketError } from "#www/transport/socket/socket-errors.ts";
import { MsgpackReader, pushArrayHeader, pushString, pushUint } from "./msgpack.ts";

type Payload = Uint8Array<ArrayBuffer>;

export type PushFrame =
  | { type: typeof PushFrameType.PUSH; header: { service: string }; payload: Payload }
  | { type: typeof PushFrameType.PROXY_STATUS; header: { reqId: number; errorCode: number }; payload: Payload }
  | { type: typeof PushFrameType.DATA; header: { reqId: number }; payload: Payload };

const fieldReaders = {
  service: (reader: MsgpackReader) => reader.string(),
  reqId: (reader: MsgpackReader) => reader.uint(),
  errorCode: (reader: MsgpackReader) => reader.uint(),
};

/**
 * Field names by frame type; their order is the order on the wire.
 */
const headers: Readonly<Record<number, readonly (keyof typeof fieldReaders)[]>> = pushFrameHeaders;

function readFrame(bytes: Payload): PushFrame {
  const type = bytes[0];
  // An empty message has no first byte and fails here like type 0. From 0x80 on, a byte is no
  // longer a one-byte MessagePack number.
  if (!type || type >= 0x80) throw new Error("MSGPACK decoder: Type not found");
  const fields = headers[type];
  if (!fields) throw new Error(`MSGPACK decoder: schema for message with type ${type} was not defined`);
  const reader = new MsgpackReader(bytes);
  reader.offset = 1;
  // A byte that opens no array gives undefined and fails here too.
  if (reader.arrayLength() !== fields.length) throw new Error("MSGPACK decoder: bad header size");
  const header: Record<string, unknown> = {};
  for (const name of fields) {
    const value = fieldReaders[name](reader);
    if (value === undefined) throw new Error(`MSGPACK decoder: header ${name} has wrong data type`);
    header[name] = value;
  }
  // The payload is a view into the received message, not a copy.
  return { type, header, payload: bytes.subarray(reader.offset) } as PushFrame;
}

/** Turns every fault of a frame, a truncated header included, into one error. */
function asMalformedPacket<T>(run: () => T): T {
  try {
    return run();
  } catch (error) {
    throw new MalformedPacketError(getErrorMessage(error));
  }
}

export const decodePushFrame = (data: ArrayBuffer): PushFrame =>
  asMalformedPacket(() => readFrame(new Uint8Array(data)));

/** One request, ready to be sent as one binary message. */
export const encodeDataFrame = (reqId: number, serviceIndex: number, method: string, payload: Uint8Array): Payload =>
  asMalformedPacket(() => {
    const header: number[] = [];
    // Written as a number, it takes the single byte that readFrame expects as long as the type is
    // below 0x80.
    pushUint(header, PushFrameType.DATA);
    pushArrayHeader(header, requestFrameHeader.length);
    pushUint(header, serviceIndex);
    pushUint(header, reqId);
    pushString(header, method);
    // Copying the payload matters: PushJsonMarshaller reuses its buffer, so its bytes may change
    // at the next serialize().
    const frame = new Uint8Array(header.length + payload.length);
    frame.set(header);
    frame.set(payload, header.length);
    return frame;
  });
