/**
 * Turns values that JSON cannot hold into tagged plain objects and back. Encoding walks the value
 * with two functions that call each other, one for primitives and one for objects, and hands the
 * result to `JSON.stringify`. Decoding parses the text and walks it again, picking a reader by the
 * tag in `$`, so a tag written on one side needs a reader of the same name on the other. Only the
 * step between bytes and text is passed in, as page and host do it differently.
 */
export interface WireCodec {
  encode(value: unknown): string;
  decode(text: string): unknown;
}

type Tagged = { $: string; value?: unknown; name?: string; message?: string; stack?: string | undefined };

/**
 * Carries values between page and host as text, as a structured clone would: with bytes, dates, maps and errors.
 * A page gets this function as source, so it uses nothing from outside.
 */
export function createWireCodec(bytes: { toText(value: Uint8Array): string; fromText(text: string): Uint8Array }) {
  type ViewClass = new (buffer: ArrayBufferLike) => ArrayBufferView;
  const viewOf = (name = "") => (globalThis as unknown as Record<string, ViewClass>)[name] ?? Uint8Array;

  const packObject = (value: object): unknown => {
    if (Array.isArray(value)) return value.map(pack);
    if (value instanceof Date) return { $: "date", value: value.getTime() };
    if (value instanceof ArrayBuffer) return { $: "buffer", value: bytes.toText(new Uint8Array(value)) };
    if (ArrayBuffer.isView(value)) {
      // `[object Uint16Array]` is cut to `Uint16Array`, the name by which the other side finds the
      // class; a `Buffer` comes out as `Uint8Array`.
      const name = Object.prototype.toString.call(value).slice(8, -1);
      const own = new Uint8Array(value.buffer, value.byteOffset, value.byteLength);
      return { $: "view", name, value: bytes.toText(own) };
    }
    if (value instanceof Map) return { $: "map", value: [...value].map(pack) };
    if (value instanceof Set) return { $: "set", value: [...value].map(pack) };
    if (value instanceof Error) return { $: "error", name: value.name, message: value.message, stack: value.stack };
    const entries = Object.entries(value).map(([key, item]) => [key, pack(item)] as const);
    // A `$` of the object's own would be read as a tag, so such an object travels as entries: `{
    // $: "x" }` becomes `{ $: "object", value: [["$", "x"]] }`.
    return "$" in value ? { $: "object", value: entries } : Object.fromEntries(entries);
  };
  const pack = (value: unknown): unknown => {
    // JSON would drop an undefined property and turn an undefined array item into null.
    if (value === undefined) return { $: "undefined" };
    if (typeof value === "bigint") return { $: "bigint", value: String(value) };
    // JSON writes NaN and the infinities as null, so they go as text, which `Number` reads back.
    if (typeof value === "number" && !Number.isFinite(value)) return { $: "number", value: String(value) };
    if (typeof value === "function" || typeof value === "symbol") throw new Error("An object could not be cloned.");
    return typeof value === "object" && value !== null ? packObject(value) : value;
  };

  const readers: Record<string, (tagged: Tagged) => unknown> = {
    undefined: () => undefined,
    bigint: ({ value }) => BigInt(value as string),
    number: ({ value }) => Number(value),
    date: ({ value }) => new Date(value as number),
    // `slice` copies the bytes into a buffer of exactly their length, even if `fromText` returned
    // part of a larger one.
    buffer: ({ value }) => bytes.fromText(value as string).slice().buffer,
    view: ({ name, value }) => new (viewOf(name))(bytes.fromText(value as string).slice().buffer),
    map: ({ value }) => new Map((value as unknown[]).map(unpack) as [unknown, unknown][]),
    set: ({ value }) => new Set((value as unknown[]).map(unpack)),
    error: ({ name, message, stack }) => Object.assign(new Error(message), { name, stack }),
    object: ({ value }) => Object.fromEntries((value as [string, unknown][]).map(([key, item]) => [key, unpack(item)])),
  };
  const unpack = (value: unknown): unknown => {
    if (typeof value !== "object" || value === null) return value;
    if (Array.isArray(value)) return value.map(unpack);
    const read = "$" in value ? readers[(value as Tagged).$] : undefined;
    if (read) return read(value as Tagged);
    return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, unpack(item)]));
  };

  return {
    encode: (value: unknown) => JSON.stringify(pack(value)),
    decode: (text: string) => unpack(JSON.parse(text)),
  };
}

/** The host's own side. */
export const wireCodec: WireCodec = createWireCodec({
  toText: value => Buffer.from(value.buffer, value.byteOffset, value.byteLength).toString("base64"),
  fromText: text => new Uint8Array(Buffer.from(text, "base64")),
});
