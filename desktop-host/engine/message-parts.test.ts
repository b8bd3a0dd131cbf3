/*
 * Checks that long uploads are cut out of paused requests while other messages come through whole.
 * Each message is fed in pieces of 64 KiB, as a pipe might deliver it, then taken and parsed.
 */
import { expect, test } from "vitest";
import { MessageParts } from "./message-parts.ts";

const read = (message: object): unknown => {
  const parts = new MessageParts();
  const bytes = Buffer.from(JSON.stringify(message));
  for (let start = 0; start < bytes.length; start += 65_536) parts.add(bytes.subarray(start, start + 65_536));
  return JSON.parse(parts.take());
};

// Each body passes the 4 MiB limit: a zero character takes six bytes in JSON, so a million make 6
// MB. The second body contains the very characters that end the upload entries, and the third has
// two-byte letters that a cut can split.
test.each([
  ["\0", 1_000_000],
  ['{"a":[{"b":"c"}]}', 600_000],
  ["ж", 5_000_000],
])("what a request uploads is left out when it is long: %j", (piece, count) => {
  const body = piece.repeat(count);
  const request = { url: "https://a.test", headers: { a: "b" } };
  const upload = {
    postData: body,
    hasPostData: true,
    postDataEntries: [{ bytes: Buffer.from(body).toString("base64") }],
  };
  const rest = { responseHeaders: [{ name: "a", value: "b" }] };
  const paused = (details: object) => ({
    method: "Fetch.requestPaused",
    params: { requestId: "1", request: { ...request, ...details, initialPriority: "High" }, ...rest },
  });
  expect(read(paused(upload))).toEqual(paused({}));
  expect(read(paused({ postData: "short" }))).toEqual(paused({ postData: "short" }));
});

test("other long messages stay whole", () => {
  const answer = { id: 1, result: { data: "x".repeat(9_000_000) } };
  expect(read(answer)).toEqual(answer);
});
