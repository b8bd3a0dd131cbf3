/*
 * Defines what a handler is given for one request, and the helpers with which handlers read bodies
 * and write answers. Refusals are thrown as HttpRefusal and not written here, so a handler stops
 * at once and the router forms the answer. The send functions write the status and end the
 * response, so other headers must be set before them.
 */
import type { IncomingMessage, ServerResponse } from "node:http";
import { HttpRefusal } from "#service/refusal.ts";
import type { Caller } from "./caller.ts";

/** One HTTP request with its answer. */
export interface Exchange {
  request: IncomingMessage;
  response: ServerResponse;
  url: URL;
  /** Values of the named places in the path. */
  params: Record<string, string>;
  /**
   * Undefined when no person was found for the request. Handlers that need one go through
   * callerOf, which turns that into a 401.
   */
  caller: Caller | undefined;
}

export function callerOf({ caller }: Exchange): string {
  if (!caller) throw new HttpRefusal(401, "unauthorized", "Sign in first");
  return caller.guid;
}

export async function readBody(request: IncomingMessage, limit: number): Promise<Buffer> {
  const parts: Buffer[] = [];
  let length = 0;
  for await (const part of request as AsyncIterable<Buffer>) {
    length += part.length;
    // Counts what really arrives and not what content-length claims, so a chunked body is held to
    // the limit too. A body of exactly the limit passes.
    if (length > limit) throw new HttpRefusal(413, "request_is_too_large", `No more than ${limit} bytes`);
    parts.push(part);
  }
  return Buffer.concat(parts);
}

export function sendJson(response: ServerResponse, value: unknown, status = 200): void {
  // Made into bytes first because content-length counts bytes, not characters: "é" is one
  // character but two bytes in UTF-8.
  const body = Buffer.from(JSON.stringify(value));
  response.writeHead(status, { "content-type": "application/json; charset=utf-8", "content-length": body.length });
  response.end(body);
}

export function sendBytes(response: ServerResponse, body: string | Buffer, type: string): void {
  response.writeHead(200, { "content-type": type, "content-length": Buffer.byteLength(body) });
  response.end(body);
}

export function redirect(response: ServerResponse, location: string): void {
  response.writeHead(302, { location }).end();
}
