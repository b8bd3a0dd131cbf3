/*
 * Turns one HTTP exchange into one call of a registry method. The body is read as JSON, either
 * directly or from a form field, then a planned fault may delay, replace or swallow the answer,
 * then the caller is identified and the method runs. Its result is sent as data through the
 * store's afterCommit. Refusals are thrown and left to whoever calls the handler.
 */
import { setTimeout as wait } from "node:timers/promises";
import busboy from "busboy";
import type { Meetings } from "#service/calls/meetings.ts";
import type { Faults } from "#service/control/faults.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { callerOf, type Exchange, readBody, sendJson } from "#service/web/exchange.ts";
import type { RegistryRequest } from "#shared/protocol/registry-records.ts";

export interface RegistryContext {
  world: World;
  meetings: Meetings;
  guid: string;
}

/** Parameters as they came: each method checks what it uses. */
export type Params = Record<string, unknown>;
/**
 * Methods are synchronous: the handler does not await the result, so a promise returned here would
 * be serialized as an empty object.
 */
export type RegistryMethods = Record<string, (context: RegistryContext, params: Params) => object | null>;

const maxRequest = 1024 * 1024;

export function registryHandler(parts: Omit<RegistryContext, "guid"> & { faults: Faults }, methods: RegistryMethods) {
  return async (exchange: Exchange): Promise<void> => {
    const { method, params } = await readRequest(exchange);
    // Faults are taken by method name before the caller is identified, so they also hit requests
    // without a valid caller.
    const fault = parts.faults.take(method);
    // Nothing is sent at all, so the client is left waiting. A delay, by contrast, can be followed
    // by a status or by the normal answer.
    if (fault?.silent) return;
    if (fault?.delay) await wait(fault.delay);
    if (fault?.status) {
      throw new HttpRefusal(fault.status, fault.code ?? "internal_error", undefined, fault.source);
    }
    const guid = callerOf(exchange);
    // The name comes from the request. Without the own-property test, "toString" would find a
    // function inherited from Object.
    const handle = Object.hasOwn(methods, method) ? methods[method] : undefined;
    if (!handle) throw new HttpRefusal(400, "unknown_method", `No method ${method}`);
    const data = handle({ ...parts, guid }, params);
    // The answer is handed to afterCommit instead of being sent at once. A method that throws
    // never gets here, so no data goes out for it.
    parts.world.store.afterCommit(() => sendJson(exchange.response, { data }));
  };
}

async function readRequest({ request }: Exchange): Promise<{ method: string; params: Params }> {
  const body = await readBody(request, maxRequest);
  const type = request.headers["content-type"] ?? "";
  const text = type.startsWith("multipart/") ? await readField(type, body) : body.toString();
  let parsed: Partial<RegistryRequest> | null;
  try {
    parsed = JSON.parse(text) as Partial<RegistryRequest> | null;
  } catch {
    throw new HttpRefusal(400, "bad_request", "The request is no JSON text");
  }
  // The text "null" is valid JSON, hence the optional chaining. Missing or non-object params
  // become an empty object, and the methods make their own checks.
  if (typeof parsed?.method !== "string") throw new HttpRefusal(400, "bad_request", "The method is missing");
  const { params } = parsed;
  return { method: parsed.method, params: typeof params === "object" && params ? (params as Params) : {} };
}

function readField(type: string, body: Buffer): Promise<string> {
  return new Promise((resolve, reject) => {
    const malformed = () => reject(new HttpRefusal(400, "bad_request", "The form is malformed"));
    try {
      const form = busboy({ headers: { "content-type": type }, limits: { fieldSize: maxRequest } });
      // A promise settles only once. After the "request" field has resolved it, the rejection on
      // "close" has no effect; if the field never came, that same "close" rejects, so the promise
      // cannot hang on a form that lacks it.
      form.on("field", (name, value) => name === "request" && resolve(value));
      form.on("error", malformed);
      form.on("close", malformed);
      form.end(body);
    } catch {
      malformed();
    }
  });
}
