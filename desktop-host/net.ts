/*
 * Gives the main process an online test and a fetch. Addresses that start with "file:" are read
 * from disk and get their content type from the extension; the others go to httpFetch, together
 * with a function that runs their headers through the default session's hook.
 */
import { readFile } from "node:fs/promises";
import { networkInterfaces } from "node:os";
import { extname } from "node:path";
import { fileURLToPath } from "node:url";
import { httpFetch } from "./engine/http-fetch.ts";
import { hasRules } from "./engine/network-rules.ts";
import { session } from "./engine/session.ts";

const types: Record<string, string> = {
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".css": "text/css; charset=utf-8",
  ".json": "application/json",
  ".svg": "image/svg+xml",
  ".png": "image/png",
  ".jpg": "image/jpeg",
  ".webp": "image/webp",
  ".woff2": "font/woff2",
  ".wasm": "application/wasm",
  ".mp3": "audio/mpeg",
  ".ogg": "audio/ogg",
  ".wav": "audio/wav",
};

export const net = {
  // Loopback addresses are internal and do not count; one other address on an interface is enough.
  isOnline: () =>
    hasRules ||
    Object.values(networkInterfaces())
      .flat()
      .some(address => address?.internal === false),

  /** The header hook of the session sees these requests, too. */
  async fetch(url: string, options: RequestInit = {}): Promise<Response> {
    if (!url.startsWith("file:")) {
      const { webRequest } = session.defaultSession;
      // The engine has no id for these requests, so the hook sees the number 0, and the resource
      // type "other" because none is given.
      return httpFetch(url, options, (address, method, headers) =>
        webRequest.requestHeaders("0", address, method, headers),
      );
    }
    const path = fileURLToPath(url);
    // A file that cannot be read rejects the fetch instead of giving a 404 response.
    const body = await readFile(path);
    return new Response(new Uint8Array(body), {
      headers: { "content-type": types[extname(path)] ?? "application/octet-stream" },
    });
  },
};
