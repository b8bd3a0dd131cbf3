/*
 * Fetches an address over sockets that it opens itself, so that host rules and trusted keys apply.
 * For each hop it asks the caller for headers, opens a connection, sends the request and looks at
 * the status. A redirect builds the next request and goes round again; another answer becomes a
 * web Response with its body decoded as it streams.
 */
import { type IncomingMessage, request as requestPlain } from "node:http";
import { request as requestSecure } from "node:https";
import { connect } from "node:net";
import { pipeline, Readable } from "node:stream";
import type { ReadableStream as NodeStream } from "node:stream/web";
import { connect as connectSecure, type TLSSocket } from "node:tls";
import { createBrotliDecompress, createGunzip, createInflate } from "node:zlib";
import { isTrustedKey, resolveHost } from "./network-rules.ts";

const decoders: Record<string, () => NodeJS.ReadWriteStream> = {
  br: createBrotliDecompress,
  deflate: createInflate,
  gzip: createGunzip,
};
const mostRedirects = 20;

/** Nothing is written before the other side has proved who it is. */
function openSecure(hostname: string, port: number): Promise<TLSSocket> {
  return new Promise((resolve, reject) => {
    const target = resolveHost(hostname, port);
    // With rejectUnauthorized off, the handshake completes even for an unknown authority, and the
    // callback decides before the socket is handed out. The servername stays the name that was
    // asked for, even where the host rules lead elsewhere.
    const socket = connectSecure({ ...target, servername: hostname, rejectUnauthorized: false }, () => {
      if (socket.authorized || isTrustedKey(socket.getPeerCertificate())) return resolve(socket);
      socket.destroy();
      reject(new Error(`net::ERR_CERT_AUTHORITY_INVALID (${socket.authorizationError})`));
    });
    socket.once("error", reject);
  });
}

async function send(request: Request, url: URL, headers: Record<string, string>, body: Buffer) {
  const isSecure = url.protocol === "https:";
  const port = Number(url.port) || (isSecure ? 443 : 80);
  const socket = isSecure ? await openSecure(url.hostname, port) : connect(resolveHost(url.hostname, port));
  return new Promise<IncomingMessage>((resolve, reject) => {
    const outgoing = (isSecure ? requestSecure : requestPlain)(url, {
      method: request.method,
      headers: {
        "accept-encoding": Object.keys(decoders).join(", "),
        ...headers,
        ...(body.length > 0 && { "content-length": body.length }),
        connection: "close",
      },
      // The request runs over the socket opened above, which serves this one exchange, hence
      // "connection: close".
      createConnection: () => socket,
      signal: request.signal,
    });
    outgoing.once("response", resolve).once("error", reject).end(body);
  });
}

function toResponse(answer: IncomingMessage): Response {
  // A header sent twice, such as set-cookie, stays two pairs instead of being joined.
  const headers = Object.entries(answer.headersDistinct).flatMap(([name, values = []]) =>
    values.map((value): [string, string] => [name, value]),
  );
  const status = answer.statusCode ?? 502;
  // A Response with one of these statuses throws when it is given a body.
  if (status === 204 || status === 304) return new Response(null, { status, headers });
  const decoder = decoders[answer.headers["content-encoding"] ?? ""]?.();
  // A broken stream fails at the reader, which is who must know.
  const body = decoder ? pipeline(answer, decoder as Readable & NodeJS.WritableStream, () => {}) : answer;
  return new Response(Readable.toWeb(body as Readable) as NodeStream as ReadableStream, { status, headers });
}

/**
 * `fetch` over the engine's host rules and trusted keys, which Node's own knows nothing of. Each address on the way
 * gets the headers that are meant for it.
 */
export async function httpFetch(
  input: string,
  init: RequestInit,
  headersFor: (url: string, method: string, headers: Record<string, string>) => Record<string, string>,
): Promise<Response> {
  let request = new Request(input, init);
  let url = new URL(request.url);
  // Counting from 0 to 20 allows 21 requests, so 20 redirects are followed and the next one ends
  // in the error below.
  for (let count = 0; count <= mostRedirects; count++) {
    const headers = headersFor(url.href, request.method, Object.fromEntries(request.headers));
    // The body is read from a clone, because a body can be read only once and a redirect may need
    // it again.
    const answer = await send(request, url, headers, Buffer.from(await request.clone().arrayBuffer()));
    const status = answer.statusCode ?? 0;
    const { location } = answer.headers;
    if (status < 300 || status > 399 || status === 304 || !location) return toResponse(answer);
    answer.destroy();
    if (request.redirect !== "follow") throw new Error("Redirect was cancelled");
    const next = new URL(location, url);
    // A POST answered with 302 goes on as a GET without its body; answered with 307 it stays a
    // POST and sends the body again.
    const becomesGet = status === 303 || (status < 303 && request.method === "POST");
    const kept = new Headers(request.headers);
    // Credentials meant for one origin must not travel to another, say from a.test to b.test.
    if (next.origin !== url.origin) kept.delete("authorization");
    request = new Request(next, {
      method: becomesGet ? "GET" : request.method,
      headers: kept,
      signal: request.signal,
      ...(!becomesGet && request.body && { body: await request.arrayBuffer() }),
    });
    url = next;
  }
  throw new Error("net::ERR_TOO_MANY_REDIRECTS");
}
