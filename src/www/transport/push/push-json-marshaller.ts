import { payloadHeaderLength, payloadHeaderMark } from "#shared/protocol/push-frame.ts";
import { parseJsonMessage } from "#www/transport/socket/parse-json-message.ts";
import { MalformedPacketError } from "#www/transport/socket/socket-errors.ts";

const encoder = new TextEncoder();
const decoder = new TextDecoder();
/** Above this a buffer is made for the one record and forgotten with it. */
const keptSize = 65536;

/** Packs a record into the payload of a frame: a fixed header, then JSON text. */
export class PushJsonMarshaller {
  #buffer = this.#createBuffer(keptSize);

  /** The bytes stand until the next call: whoever keeps them copies them. */
  serialize(record: unknown): Uint8Array<ArrayBuffer> {
    const text = JSON.stringify(record);
    // The longest UTF-8 form takes three bytes for each unit of the text.
    const needed = payloadHeaderLength + text.length * 3;
    const buffer = needed > keptSize ? this.#createBuffer(needed) : this.#buffer;
    const { written } = encoder.encodeInto(text, buffer.subarray(payloadHeaderLength));
    return buffer.subarray(0, payloadHeaderLength + written);
  }

  deserialize(data: unknown): unknown {
    if (typeof data === "string") return parseJsonMessage(data);
    if (data instanceof Uint8Array) return parseJsonMessage(decoder.decode(data.subarray(payloadHeaderLength)));
    throw new MalformedPacketError("Unsupported message format");
  }

  #createBuffer(size: number): Uint8Array<ArrayBuffer> {
    const buffer = new Uint8Array(size);
    buffer[0] = payloadHeaderMark;
    return buffer;
  }
}
