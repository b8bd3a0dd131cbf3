/*
 * Splits addresses by pattern, puts them together again, and compares hosts. `parseUrl` first cuts
 * the whole text, then its authority, and leaves undefined what is not there. `buildUrl` goes the
 * other way, and the helpers for top-level domains and sites rest on these two.
 */
import { parseQueryString, type Query, queryStringWithMark } from "./query-string.ts";

export interface ParsedUrl {
  scheme: string;
  authority?: string | undefined;
  path: string;
  /** With its "?". */
  query?: string | undefined;
  /** With its "#". */
  fragment?: string | undefined;
  userinfo?: string | undefined;
  username?: string | undefined;
  password?: string | undefined;
  /** Name and port. */
  host?: string | undefined;
  hostname?: string | undefined;
  port?: string | undefined;
  queryParams?: Query | undefined;
}

const urlPattern = /^([^:]*):(?:\/\/([^/?#]*))?([^?#]*)(\?[^#]*)?(#.*)?$/s;
/**
 * "u:p@host:80" gives username "u", password "p", host "host:80", hostname "host" and port "80".
 * The bracketed choice comes first so that the colons in "[::1]:80" are not taken for the start of
 * the port.
 */
const authorityPattern = /^(?:(([^:@]*)(?::([^@]*))?)@)?((\[[^\]]*\]|[^:]*)(?::(.*))?)$/s;

/** For texts that need be no valid address; where one is wanted, `URL` tells. */
export function parseUrl(url: string): ParsedUrl {
  // A text without a colon does not match, and then scheme and path are empty strings and the rest
  // undefined.
  const [, scheme = "", authority, path = "", query, fragment] = urlPattern.exec(url) ?? [];
  const parsed: ParsedUrl = { scheme, authority, path, query, fragment };
  if (query !== undefined) parsed.queryParams = parseQueryString(query);
  if (authority === undefined) return parsed;
  const [, userinfo, username, password, host, hostname, port] = authorityPattern.exec(authority) ?? [];
  return { ...parsed, userinfo, username, password, host, hostname, port };
}

/**
 * Reads `hostname`, `port` and `queryParams`; a change to `host`, `userinfo` or `query` has no
 * effect on the result.
 */
export function buildUrl(url: ParsedUrl): string {
  const { scheme, username, password, hostname = "", port, path, queryParams, fragment = "" } = url;
  const user = username ? `${username}${password ? `:${password}` : ""}@` : "";
  const query = queryParams ? queryStringWithMark(queryParams) : "";
  return `${scheme ? `${scheme}://` : ""}${user}${hostname}${port ? `:${port}` : ""}${path}${query}${fragment}`;
}

const lastLabel = /\.([a-z]{2,})$/;

/**
 * The replacement is a function so that a "$" in `tld` is not read as a replacement pattern.
 */
export const replaceTld = (hostname = "", tld = ""): string => hostname.replace(lastLabel, () => `.${tld}`);

export const getTld = (url: string): string => lastLabel.exec(parseUrl(url).hostname ?? "")?.[1] ?? "";

export function withTldOf(sourceUrl: string, url: string): string {
  const parsed = parseUrl(url);
  return buildUrl({ ...parsed, hostname: replaceTld(parsed.hostname, getTld(sourceUrl)) });
}

type Place = Pick<Location, "hostname"> & { pathname?: string };

/**
 * One slash at the end does not count, so "/a/" equals "/a" and a missing path equals "/".
 */
export function isSameHostAndPath(a: Place, b: Place): boolean {
  const toPath = ({ pathname = "" }: Place) => pathname.replace(/\/$/, "");
  return a.hostname === b.hostname && toPath(a) === toPath(b);
}

export interface Site {
  currentOrigin: string;
  currentTld: string;
  parentOrigin: string;
}

/** Two hosts of one site share the domain that stands before the top-level one. */
export function isSameSite({ currentOrigin, currentTld, parentOrigin }: Site): boolean {
  const hosts = [currentOrigin, parentOrigin].map(origin => parseUrl(origin).host);
  // Without this, two texts that have no host would both give undefined and count as one site.
  if (!hosts.every(Boolean)) return false;
  const labelCount = currentTld.split(".").length + 1;
  const [own, parent] = hosts.map(host => host?.split(".").slice(-labelCount).join("."));
  return own === parent;
}
