import { payloadHeaderLength, payloadHeaderMark } from "#shared/protocol/push-frame.ts";
import { parseJsonMessage } from "#www/transport/socket/parse-json-message.ts";
import { MalformedPacketError } from "#www/transport/socket/socket-errors.ts";

const encoder = new TextEncoder();
const decoder = new TextDecoder();

/** Packs a record into the payload of a frame: a fixed header, then JSON text. */
export class PushJsonMarshaller {
  serialize(record: unknown): Uint8Array<ArrayBuffer> {
    const text = JSON.stringify(record);
    // The longest UTF-8 form: a text of plain ASCII, the usual case, fills a third of it.
    const buffer = new Uint8Array(payloadHeaderLength + text.length * 3);
    buffer[0] = payloadHeaderMark;
    const { written } = encoder.encodeInto(text, buffer.subarray(payloadHeaderLength));
    return buffer.subarray(0, payloadHeaderLength + written);
  }

  deserialize(data: unknown): unknown {
    if (typeof data === "string") return parseJsonMessage(data);
    if (data instanceof Uint8Array) return parseJsonMessage(decoder.decode(data.subarray(payloadHeaderLength)));
    throw new MalformedPacketError("Unsupported message format");
  }
}
