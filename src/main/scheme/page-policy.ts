/*
 * Gives HTML pages a content security policy and writes the matching nonce into their text. Nonces
 * are kept by page name and stay until drawNonce is called again, so it must be called with the
 * same name that withPagePolicy receives.
 */
import { randomUUID } from "node:crypto";
import { operatorHosts } from "#main/auth/operator-hosts.ts";
import { mainConfig } from "#main/main-config.ts";

const nonces = new Map<string, string>();

/** A fresh one for each window that opens the page. */
export function drawNonce(page: string): void {
  nonces.set(page, randomUUID());
}

/**
 * A page nobody has drawn for gets its nonce on the first call; later calls return the same one.
 */
export function getNonce(page: string): string {
  if (!nonces.has(page)) drawNonce(page);
  return nonces.get(page) ?? "";
}

function buildPolicy(nonce: string): string {
  const hosts = operatorHosts().flatMap(host => [`https://${host}`, `wss://${host}`]);
  const own = `${mainConfig.protocolName}: 'self'`;
  const media = `${own} https: data: blob:`;
  return [
    "default-src 'none'",
    `script-src 'nonce-${nonce}' 'strict-dynamic' 'wasm-unsafe-eval'`,
    `worker-src ${own} blob:`,
    `style-src ${own} 'nonce-${nonce}'`,
    "style-src-attr 'unsafe-inline'",
    `font-src ${own} data:`,
    `img-src ${media}`,
    `media-src ${media}`,
    `connect-src ${own} blob: data: ${hosts.join(" ")}`,
    "frame-src https:",
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");
}

export async function withPagePolicy(page: string, response: Response): Promise<Response> {
  const nonce = getNonce(page);
  // Every "NONCE" in the text is replaced, so a page cannot use that word for anything else.
  const text = (await response.text()).replaceAll("NONCE", nonce);
  // The file's other headers are left behind, since a length, for one, would no longer fit the
  // changed text.
  return new Response(text, {
    status: response.status,
    headers: { "content-type": "text/html; charset=utf-8", "content-security-policy": buildPolicy(nonce) },
  });
}
