import { expect, test, vi } from "vitest";
import { BaseAppError, toBaseAppError, wrapAsAppError } from "./base-app-error.ts";
import { BaseError } from "./base-error.ts";
import { createHandler } from "./create-handler.ts";
import { SerializableError, type SerializedError, serializeId } from "./serializable-error.ts";
import { RequestTimeoutError, TransportError } from "./transport-error.ts";

class KnownError extends SerializableError {}
serializeId("@KnownError")(KnownError);
class UnregisteredError extends BaseAppError {}

const cross = (error: SerializableError) =>
  SerializableError.deserialize(JSON.parse(JSON.stringify(error.serialize())) as SerializedError);

test("picks errors by class, and every visitor that matches runs", () => {
  const error = new RequestTimeoutError(undefined, { id: 7 });
  const seen: string[] = [];
  const visitors = [
    BaseError.handle(() => seen.push("base")),
    RequestTimeoutError.handle(({ data }) => seen.push(JSON.stringify(data))),
    KnownError.handle(() => seen.push("known")),
  ];
  for (const visitor of visitors) error.accept(visitor);
  expect(seen).toEqual(["base", '{"id":7}']);
  expect(error.message).toBe("TransportError, Request timeout");
  expect(TransportError.is(error)).toBe(true);
  expect(RequestTimeoutError.is(new TransportError("closed"))).toBe(false);
  expect(TransportError.is("text")).toBe(false);
});

test("rebuilds an error of another process as its own class", () => {
  const error = cross(new UnregisteredError("disk full", { sourceMethod: "save" }, "the trace"));
  expect(error).toBeInstanceOf(BaseAppError);
  expect(error).toMatchObject({
    message: "disk full",
    stack: "the trace",
    loggerFields: { source: "main", sourceMethod: "save" },
  });
  expect(cross(new KnownError("gone"))).toBeInstanceOf(KnownError);
  const unknown = SerializableError.deserialize({ serializeId: "@NeverLoaded", message: "long name" });
  expect(unknown).toEqual(new Error("long name"));
  expect(SerializableError.deserialize({ message: "no id" })).toBeUndefined();
});

test("wraps whatever was caught", () => {
  const source = new Error("cause");
  expect(toBaseAppError(source, { source: "backend" })).toMatchObject({
    message: "cause",
    stack: source.stack,
    loggerFields: { source: "backend" },
  });
  const toMessage = (message: string) => message;
  expect([wrapAsAppError("text", toMessage), wrapAsAppError(5, toMessage)]).toEqual(["text", "Unknown Error"]);
});

test("gives one handler for each code", () => {
  const callback = vi.fn();
  const handlers = createHandler({ BANNED: 3, FAILED: 4 }, (run: () => void, code) => ({ run, code }));
  expect(handlers.FAILED(callback)).toEqual({ run: callback, code: "FAILED" });
});
