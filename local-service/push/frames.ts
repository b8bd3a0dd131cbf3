/*
 * Reads and writes the binary frames of the push connection. A frame is a type byte, then a header
 * of numbers and text in MessagePack form, then a payload of JSON behind a fixed payload header.
 * Decoding walks the header with one moving offset and treats whatever follows as payload.
 * Encoding joins the same parts in the same order.
 */
import {
  type ProxyStatusCode,
  PushFrameType,
  payloadHeaderLength,
  payloadHeaderMark,
  requestFrameHeader,
} from "#shared/protocol/push-frame.ts";

export interface RequestFrame {
  serviceIndex: number;
  requestId: number;
  method: string;
  payload: Buffer;
}

/** Nothing for anything but a well-formed request. */
export function decodeRequest(frame: Buffer): RequestFrame | undefined {
  // 0x90 with a count in the low bits is MessagePack's mark for a short array, so the header must
  // have exactly the expected number of fields.
  if (frame[0] !== PushFrameType.DATA || frame[1] !== (0x90 | requestFrameHeader.length)) return undefined;
  const reader = new Reader(frame, 2);
  // Each read moves the reader on, so these three must stay in the order of the header; the
  // payload starts where the last one stopped.
  const serviceIndex = reader.unsigned();
  const requestId = reader.unsigned();
  const method = reader.text();
  if (serviceIndex === undefined || requestId === undefined || method === undefined) return undefined;
  // The payload is a view on the frame's memory and not a copy, so the frame must not be reused
  // while the payload is needed.
  return { serviceIndex, requestId, method, payload: frame.subarray(reader.offset) };
}

/**
 * Skips the payload header without checking it. Text that is not JSON makes this throw.
 */
export function parsePayload(payload: Buffer): unknown {
  return JSON.parse(payload.toString("utf8", payloadHeaderLength));
}

const payloadHeader = Buffer.alloc(payloadHeaderLength);
payloadHeader[0] = payloadHeaderMark;

export function encodePayload(record: object): Buffer {
  return Buffer.concat([payloadHeader, Buffer.from(JSON.stringify(record))]);
}

export function encodeAnswer(requestId: number, record: object): Buffer {
  return Buffer.concat([Buffer.of(PushFrameType.DATA, 0x91), unsigned(requestId), encodePayload(record)]);
}

export function encodeProxyStatus(requestId: number, code: ProxyStatusCode): Buffer {
  return Buffer.concat([Buffer.of(PushFrameType.PROXY_STATUS, 0x92), unsigned(requestId), unsigned(code)]);
}

/**
 * 0xda marks a text with a two-byte length, high byte first, so a name of 300 bytes gets 1 and 44.
 * The length counts bytes and not characters, hence the Buffer.
 */
export function encodePush(service: string, payload: Buffer): Buffer {
  const name = Buffer.from(service);
  return Buffer.concat([Buffer.of(PushFrameType.PUSH, 0x91, 0xda, name.length >> 8, name.length & 255), name, payload]);
}

/**
 * Below 128 the number is its own single byte; otherwise 0xce and four bytes follow, so 200
 * becomes ce 00 00 00 c8. A value beyond 32 bits makes the write throw.
 */
function unsigned(value: number): Buffer {
  if (value < 128) return Buffer.of(value);
  const bytes = Buffer.alloc(5);
  bytes[0] = 0xce;
  bytes.writeUInt32BE(value, 1);
  return bytes;
}

class Reader {
  readonly #bytes: Buffer;
  offset: number;

  constructor(bytes: Buffer, offset: number) {
    this.#bytes = bytes;
    this.offset = offset;
  }

  /**
   * Gives undefined at the end of the bytes or for a mark that is not an unsigned number. Marks
   * 204, 205 and 206 announce one, two or four bytes.
   */
  unsigned(): number | undefined {
    const mark = this.#bytes[this.offset++];
    if (mark === undefined || mark < 128) return mark;
    const size = { 204: 1, 205: 2, 206: 4 }[mark];
    return size && this.#number(size);
  }

  text(): string | undefined {
    const mark = this.#bytes[this.offset++];
    if (mark === undefined) return undefined;
    const size = { 217: 1, 218: 2, 219: 4 }[mark];
    // Short texts carry their length in the low five bits of the mark: 0xa5 means 5 bytes. Longer
    // ones have it in the bytes after the mark, and for other marks the length stays undefined.
    const length = mark >> 5 === 5 ? mark & 31 : size && this.#number(size);
    if (length === undefined || this.offset + length > this.#bytes.length) return undefined;
    this.offset += length;
    return this.#bytes.toString("latin1", this.offset - length, this.offset);
  }

  /**
   * The bounds are checked first because readUIntBE throws past the end, while callers here expect
   * undefined.
   */
  #number(size: number): number | undefined {
    if (this.offset + size > this.#bytes.length) return undefined;
    this.offset += size;
    return this.#bytes.readUIntBE(this.offset - size, size);
  }
}
