/** The few MessagePack forms that frame headers use. */
const marker = {
  fixArray: 0x90,
  fixString: 0xa0,
  uint8: 0xcc,
  uint16: 0xcd,
  uint32: 0xce,
  string8: 0xd9,
  string16: 0xda,
  string32: 0xdb,
  array16: 0xdc,
  array32: 0xdd,
} as const;

/** Reads values one after the other; a value of another kind than asked for gives nothing. */
export class MsgpackReader {
  readonly #view: DataView;
  offset = 0;

  constructor(readonly bytes: Uint8Array<ArrayBuffer>) {
    this.#view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  }

  arrayLength(): number | undefined {
    const first = this.#uint(1);
    if ((first & 0xf0) === marker.fixArray) return first & 0x0f;
    if (first === marker.array16) return this.#uint(2);
    return first === marker.array32 ? this.#uint(4) : undefined;
  }

  uint(): number | undefined {
    const first = this.#uint(1);
    if (first < 0x80) return first;
    if (first === marker.uint8) return this.#uint(1);
    if (first === marker.uint16) return this.#uint(2);
    return first === marker.uint32 ? this.#uint(4) : undefined;
  }

  string(): string | undefined {
    const length = this.#stringLength(this.#uint(1));
    if (length === undefined) return undefined;
    const end = this.offset + length;
    if (end > this.bytes.length) throw new RangeError("Unexpected end of frame");
    let text = "";
    for (; this.offset < end; this.offset += 1) text += String.fromCharCode(this.bytes[this.offset] ?? 0);
    return text;
  }

  #stringLength(first: number): number | undefined {
    if ((first & 0xe0) === marker.fixString) return first & 0x1f;
    if (first === marker.string8) return this.#uint(1);
    if (first === marker.string16) return this.#uint(2);
    return first === marker.string32 ? this.#uint(4) : undefined;
  }

  #uint(size: 1 | 2 | 4): number {
    const at = this.offset;
    this.offset += size;
    if (size === 1) return this.#view.getUint8(at);
    return size === 2 ? this.#view.getUint16(at) : this.#view.getUint32(at);
  }
}

const bigEndian = (value: number, size: 1 | 2 | 4): number[] =>
  Array.from({ length: size }, (_, index) => (value >>> (8 * (size - 1 - index))) & 0xff);

function encodeSized(value: number, marker8: number, marker16: number, marker32: number): number[] {
  if (value < 0x100) return [marker8, value];
  if (value < 0x10000) return [marker16, ...bigEndian(value, 2)];
  return [marker32, ...bigEndian(value, 4)];
}

export const encodeArrayHeader = (length: number): number[] => [marker.fixArray | length];

export const encodeUint = (value: number): number[] =>
  value < 0x80 ? [value] : encodeSized(value, marker.uint8, marker.uint16, marker.uint32);

/** One byte a character: for names in plain ASCII. */
export function encodeString(text: string): number[] {
  if (text.length > 0xffffffff) throw new RangeError("Unsupported string length");
  const header =
    text.length < 0x20
      ? [marker.fixString | text.length]
      : encodeSized(text.length, marker.string8, marker.string16, marker.string32);
  return header.concat(Array.from(text, letter => letter.charCodeAt(0)));
}
