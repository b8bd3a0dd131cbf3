/*
 * Checks the frame codec and the payload marshaller against fixed bytes and against an independent
 * MessagePack library. Written frames are read by that library and frames it encodes are read by
 * the codec, so a mistake shared by reader and writer would still show.
 */
import { decodeMulti, encode } from "@msgpack/msgpack";
import { expect, test } from "vitest";
import { PushFrameType } from "#shared/protocol/push-frame.ts";
import { decodePushFrame, encodeDataFrame } from "./push-frame-codec.ts";
import { PushJsonMarshaller } from "./push-json-marshaller.ts";

/**
 * The type is one plain byte in front; header and payload follow as they are.
 */
const frame = (type: number, ...rest: (Uint8Array | number[])[]): ArrayBuffer =>
  new Uint8Array([type, ...rest.flatMap(part => [...part])]).buffer;

test("a request is written byte for byte as the push service reads it", () => {
  const payload = new PushJsonMarshaller().serialize({});
  // Twelve header bytes, the mark 5 and eleven zeros, then the two characters of "{}".
  expect([...payload]).toEqual([5, ...Array(11).fill(0), 0x7b, 0x7d]);
  // In order: frame type 3, an array of three, service index 0, request id 1, a string of four
  // characters, and the payload untouched.
  expect([...encodeDataFrame(1, 0, "push", payload)]).toEqual([
    3,
    0x93,
    0,
    1,
    0xa4,
    ...Buffer.from("push"),
    ...payload,
  ]);
});

test("headers of every size are written and read as MessagePack", () => {
  // The ids lie on both sides of each change of size, such as 127 and 128, or 65535 and 65536; the
  // lengths below do the same for strings.
  for (const id of [127, 128, 255, 256, 65535, 65536, 4294967295]) {
    for (const length of [0, 31, 32, 255, 256, 70000]) {
      const method = "m".repeat(length);
      // The frame type is below 0x80 and so a MessagePack number itself; with an empty payload the
      // frame is exactly two values.
      const [type, header] = decodeMulti(encodeDataFrame(id, 0, method, new Uint8Array()));
      expect([type, header]).toEqual([PushFrameType.DATA, [0, id, method]]);
    }
    expect(decodePushFrame(frame(PushFrameType.DATA, encode([id])))).toMatchObject({ header: { reqId: id } });
  }
  for (const length of [1, 40, 300, 70000]) {
    const service = "s".repeat(length);
    const read = decodePushFrame(frame(PushFrameType.PUSH, encode([service]), [1, 2, 3]));
    expect(read).toMatchObject({ header: { service }, payload: new Uint8Array([1, 2, 3]) });
  }
});

// 0x91 and 0x92 open arrays of one and two fields; 0xa1 opens a string of one character.
test.each([
  ["no type", [0, 0x91, 1], "MSGPACK decoder: Type not found"],
  ["an unknown type", [9, 0x91, 1], "MSGPACK decoder: schema for message with type 9 was not defined"],
  ["one field too many", [3, 0x92, 1, 1], "MSGPACK decoder: bad header size"],
  ["no header", [3, 1], "MSGPACK decoder: bad header size"],
  ["a text for a number", [3, 0x91, 0xa1, 65], "MSGPACK decoder: header reqId has wrong data type"],
])("a frame with %s is refused", (_, bytes, details) => {
  expect(() => decodePushFrame(new Uint8Array(bytes).buffer)).toThrow(expect.objectContaining({ details }));
});

test("a frame that ends in the middle of its header is malformed, not read past its end", () => {
  const whole = new Uint8Array(frame(PushFrameType.PUSH, encode(["s".repeat(300)])));
  // The cuts fall after the type, after the array header, after the string marker, inside its two
  // length bytes, right after them, and within the text.
  for (const length of [1, 2, 3, 4, 5, 200]) {
    expect(() => decodePushFrame(whole.slice(0, length).buffer)).toThrow("Malformed packet");
  }
});

test("texts in all scripts survive the payload", () => {
  const marshaller = new PushJsonMarshaller();
  const record = { text: "Привет, 世界 👩‍👩‍👧 \u0000" };
  // Payload text is real UTF-8, unlike the names in headers, which take one byte a character.
  expect(marshaller.deserialize(marshaller.serialize(record))).toEqual(record);
  expect(() => marshaller.deserialize("null")).toThrow(
    expect.objectContaining({ details: "Empty. [First 100 symbols of message]: null" }),
  );
});
