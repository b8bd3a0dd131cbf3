import { type IncomingMessage, request as requestPlain } from "node:http";
import { request as requestSecure } from "node:https";
import { connect } from "node:net";
import { Readable } from "node:stream";
import { connect as connectSecure, type TLSSocket } from "node:tls";
import { isTrustedKey, resolveHost } from "./network-rules.ts";

/** Nothing is written before the other side has proved who it is. */
function openSecure(hostname: string, port: number): Promise<TLSSocket> {
  return new Promise((resolve, reject) => {
    const target = resolveHost(hostname, port);
    const socket = connectSecure({ ...target, servername: hostname, rejectUnauthorized: false }, () => {
      if (socket.authorized || isTrustedKey(socket.getPeerCertificate())) return resolve(socket);
      socket.destroy();
      reject(new Error(`net::ERR_CERT_AUTHORITY_INVALID (${socket.authorizationError})`));
    });
    socket.once("error", reject);
  });
}

/** `fetch` over the engine's host rules and trusted keys, which Node's own knows nothing of. */
export async function httpFetch(input: string, init: RequestInit = {}): Promise<Response> {
  const request = new Request(input, init);
  const url = new URL(request.url);
  const isSecure = url.protocol === "https:";
  const port = Number(url.port) || (isSecure ? 443 : 80);
  const socket = isSecure ? await openSecure(url.hostname, port) : connect(resolveHost(url.hostname, port));
  const body = Buffer.from(await request.arrayBuffer());
  const answer = await new Promise<IncomingMessage>((resolve, reject) => {
    const send = isSecure ? requestSecure : requestPlain;
    const outgoing = send(url, {
      method: request.method,
      headers: { ...Object.fromEntries(request.headers), "content-length": body.length, connection: "close" },
      createConnection: () => socket,
      ...(init.signal && { signal: init.signal }),
    });
    outgoing.once("response", resolve).once("error", reject).end(body);
  });
  const headers = Object.entries(answer.headersDistinct).flatMap(([name, values = []]) =>
    values.map((value): [string, string] => [name, value]),
  );
  const status = answer.statusCode ?? 502;
  const isEmpty = status === 204 || status === 304;
  return new Response(isEmpty ? null : (Readable.toWeb(answer) as ReadableStream), { status, headers });
}
