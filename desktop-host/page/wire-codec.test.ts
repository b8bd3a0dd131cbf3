/*
 * Sends a nested value and an error through the host's codec and back, and expects a function to
 * be refused.
 */
import { expect, test } from "vitest";
import { wireCodec } from "./wire-codec.ts";

test("values arrive as a structured clone would bring them", () => {
  // `part` below covers bytes 1 and 2 alone (1 and 254), so sending its whole buffer would fail
  // the test.
  const chunk = new Uint8Array([0, 1, 254, 255]);
  const value = {
    chunk: chunk.buffer,
    part: new Uint8Array(chunk.buffer, 1, 2),
    list: [undefined, null, Number.NaN, 12n, new Date(5)],
    map: new Map([["a", new Set([1])]]),
    $: "a name that the format uses itself",
  };
  expect(wireCodec.decode(wireCodec.encode(value))).toEqual(value);
  expect(wireCodec.decode(wireCodec.encode(new TypeError("no")))).toMatchObject({ name: "TypeError", message: "no" });
  expect(() => wireCodec.encode({ run: () => {} })).toThrow("could not be cloned");
});
