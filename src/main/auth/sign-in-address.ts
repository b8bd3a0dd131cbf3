import { randomBytes } from "node:crypto";
import { mainConfig } from "#main/main-config.ts";

const config = mainConfig.default;

export interface SignInAddress {
  url: string;
  /** Who comes back without it did not come from this sign-in. */
  state: string;
}

export function buildSignInAddress(): SignInAddress {
  const state = randomBytes(16).toString("hex");
  const authorize = new URL(config.get("oauth_url", { clientId: String(config.get("oauth_client_id")) }));
  authorize.searchParams.set("state", state);
  const retPath = encodeURIComponent(authorize.toString());
  return { url: config.get("idgate_url", { origin: String(config.get("idgate_origin")), retPath }), state };
}

const parse = (url: string): URL | undefined => (URL.canParse(url) ? new URL(url) : undefined);

/** The address comes back by the own scheme or, in the window, from the account service's own pages. */
export function readToken(url: string, state: string, fromWindow: boolean): string | undefined {
  const address = parse(url);
  if (!address) return undefined;
  const isReturn = address.protocol === `${mainConfig.protocolName}:` && address.host === "open-url";
  const accountOrigins = [config.get("idgate_url_origin"), config.get("oauth_url")].map(
    origin => parse(origin)?.origin,
  );
  if (!isReturn && !(fromWindow && accountOrigins.includes(address.origin))) return undefined;
  const values = new URLSearchParams(address.hash.slice(1));
  if (values.get("state") !== state) return undefined;
  return values.get("access_token") || undefined;
}
