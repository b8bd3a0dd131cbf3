/*
 * Turns the table of routes into the one function that answers HTTP requests. A request passes the
 * origin check, is matched against the routes in their order, and goes to the first fitting
 * handler with its path values and its caller. Whatever is thrown on the way ends in refuse, which
 * writes the JSON error, so handlers can throw and need not answer failures themselves.
 */
import type { IncomingMessage, ServerResponse } from "node:http";
import { parse } from "regexparam";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { findCaller } from "./caller.ts";
import { type Exchange, sendJson } from "./exchange.ts";

export type Handler = (exchange: Exchange) => void | Promise<void>;
/** Method and path pattern, such as "GET /get-dalvek/*", to what answers it. */
export type Routes = Record<string, Handler>;

/**
 * Browsers hide most headers from scripts of another origin unless they are named here. The
 * resumable uploads, for one, need location and content-length.
 */
const exposedHeaders =
  "retry-after, location, content-length, content-range, x-tamrix-req-id, x-halvora-conference-cluster";

export function createRouter(world: World, routes: Routes) {
  const table = Object.entries(routes).map(([route, handler]) => {
    const [method = "", path = ""] = route.split(" ");
    return { method, handler, ...parse(path) };
  });

  return async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    try {
      // Comes first, so that a foreign page is refused before any handler runs and later errors
      // already carry the headers that let a known page read them.
      allowOrigin(request, response);
      if (request.method === "OPTIONS") {
        response.writeHead(204).end();
        return;
      }
      // The request holds just a path, and URL needs a base to parse it; the host given here is
      // not used.
      const url = new URL(request.url ?? "/", "https://local.invalid");
      // HEAD is answered by the GET handler. Node leaves out the body of such an answer.
      const method = request.method === "HEAD" ? "GET" : request.method;
      for (const { method: wanted, pattern, keys, handler } of table) {
        const match = wanted === method || wanted === "ANY" ? pattern.exec(url.pathname) : null;
        if (!match) continue;
        // match[0] is the whole path, so the first key reads match[1]. Decoding after the match
        // keeps "a%2Fb" within one place; a broken escape such as "%zz" throws a URIError, which
        // becomes a 400.
        const params = Object.fromEntries(keys.map((key, index) => [key, decodeURIComponent(match[index + 1] ?? "")]));
        // Without the await, a rejected handler would slip past the catch below.
        await handler({ request, response, url, params, caller: findCaller(world, request) });
        return;
      }
      throw new HttpRefusal(404, "not_found", `Nothing at ${url.pathname}`);
    } catch (error) {
      refuse(response, error);
    }
  };
}

function refuse(response: ServerResponse, error: unknown): void {
  // The status is already on its way and cannot become an error, so the connection is cut and the
  // client sees that the answer is incomplete.
  if (response.headersSent) {
    response.destroy();
    return;
  }
  const refusal = error instanceof URIError ? new HttpRefusal(400, "bad_request", "Malformed address") : error;
  if (refusal instanceof HttpRefusal) {
    // What is left of a refused body is not worth reading.
    if (refusal.httpStatus === 413) response.setHeader("connection", "close");
    const data = { code: refusal.code, text: refusal.message, source: refusal.source };
    sendJson(response, { status: "error", data }, refusal.httpStatus);
    return;
  }
  // Errors that are not refusals are logged in full here, while the client gets a general text.
  console.error(error);
  sendJson(response, { status: "error", data: { code: "internal_error", text: "Internal error" } }, 500);
}

/** The client's own scheme, the services' own pages and test runners. */
const knownOrigin =
  /^(zwchat:\/\/files|https:\/\/files|https?:\/\/(([\w-]+\.)*messenger\.test|localhost|127\.0\.0\.1)(:\d+)?)$/;

/** Any page in any browser of this machine can reach the port: those that have no business here are refused. */
function allowOrigin(request: IncomingMessage, response: ServerResponse): void {
  const { origin } = request.headers;
  // Browsers send an origin with cross-origin fetches; programs outside a browser usually send
  // none and pass without these headers.
  if (!origin) return;
  if (!knownOrigin.test(origin)) throw new HttpRefusal(403, "foreign_origin", "Not for pages of other sites");
  // Names the origin itself, because browsers do not accept "*" together with credentials. The
  // vary header below keeps a cache from giving this answer to another origin.
  response.setHeader("access-control-allow-origin", origin);
  response.setHeader("access-control-allow-credentials", "true");
  response.setHeader("access-control-expose-headers", exposedHeaders);
  response.setHeader("vary", "origin");
  // What follows is read from the preflight answer alone.
  if (request.method !== "OPTIONS") return;
  response.setHeader("access-control-allow-methods", "GET, HEAD, POST, PUT, DELETE, PATCH");
  response.setHeader("access-control-allow-headers", request.headers["access-control-request-headers"] ?? "");
  response.setHeader("access-control-max-age", "600");
}
