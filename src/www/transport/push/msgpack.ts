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
  /**
   * Position of the next unread byte. Callers may set it to skip a prefix, and after the header it
   * marks where the payload begins.
   */
  offset = 0;

  constructor(readonly bytes: Uint8Array<ArrayBuffer>) {
    // Offset and length are passed on because the bytes may be a window into a larger buffer.
    this.#view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  }

  arrayLength(): number | undefined {
    const first = this.#uint(1);
    // The low four bits hold the length: 0x93 is an array of 3.
    if ((first & 0xf0) === marker.fixArray) return first & 0x0f;
    if (first === marker.array16) return this.#uint(2);
    return first === marker.array32 ? this.#uint(4) : undefined;
  }

  uint(): number | undefined {
    const first = this.#uint(1);
    // Small numbers are their own marker: the byte 0x7f is 127, while 128 needs uint8 and a second
    // byte.
    if (first < 0x80) return first;
    if (first === marker.uint8) return this.#uint(1);
    if (first === marker.uint16) return this.#uint(2);
    return first === marker.uint32 ? this.#uint(4) : undefined;
  }

  string(): string | undefined {
    const length = this.#stringLength(this.#uint(1));
    if (length === undefined) return undefined;
    const end = this.offset + length;
    // Checked by hand, since indexing past the end of a typed array gives undefined instead of
    // throwing.
    if (end > this.bytes.length) throw new RangeError("Unexpected end of frame");
    let text = "";
    for (; this.offset < end; this.offset += 1) text += String.fromCharCode(this.bytes[this.offset] ?? 0);
    return text;
  }

  #stringLength(first: number): number | undefined {
    // The low five bits hold the length: 0xa4 announces 4 characters.
    if ((first & 0xe0) === marker.fixString) return first & 0x1f;
    if (first === marker.string8) return this.#uint(1);
    if (first === marker.string16) return this.#uint(2);
    return first === marker.string32 ? this.#uint(4) : undefined;
  }

  #uint(size: 1 | 2 | 4): number {
    const at = this.offset;
    this.offset += size;
    // DataView throws a RangeError past the end, and reads the larger sizes big-endian by default,
    // as MessagePack wants.
    if (size === 1) return this.#view.getUint8(at);
    return size === 2 ? this.#view.getUint16(at) : this.#view.getUint32(at);
  }
}

/** Appends what it writes to `bytes`. */
function pushBigEndian(bytes: number[], value: number, size: 1 | 2 | 4): void {
  // Highest byte first: 300 in two bytes gives 1, then 44.
  for (let shift = 8 * (size - 1); shift >= 0; shift -= 8) bytes.push((value >>> shift) & 0xff);
}

function pushSized(bytes: number[], value: number, marker8: number, marker16: number, marker32: number): void {
  // The smallest form that fits is taken: 255 needs one byte, 256 two, 65536 four.
  const size = value < 0x100 ? 1 : value < 0x10000 ? 2 : 4;
  bytes.push(size === 1 ? marker8 : size === 2 ? marker16 : marker32);
  pushBigEndian(bytes, value, size);
}

/**
 * Holds for lengths 0 to 15 only; a larger one would spill into the marker bits.
 */
export const pushArrayHeader = (bytes: number[], length: number): number => bytes.push(marker.fixArray | length);

export function pushUint(bytes: number[], value: number): void {
  if (value < 0x80) bytes.push(value);
  else pushSized(bytes, value, marker.uint8, marker.uint16, marker.uint32);
}

/** One byte a character: for names in plain ASCII. */
export function pushString(bytes: number[], text: string): void {
  if (text.length > 0xffffffff) throw new RangeError("Unsupported string length");
  if (text.length < 0x20) bytes.push(marker.fixString | text.length);
  else pushSized(bytes, text.length, marker.string8, marker.string16, marker.string32);
  for (let index = 0; index < text.length; index += 1) bytes.push(text.charCodeAt(index));
}
