/*
 * Builds the paths of routes and converts addresses between two forms: the route in the hash, or
 * the route in the path. The path builders encode their last segment, and the join and link
 * builders place the secret according to the routing mode. Other modules rely on the nickname
 * pattern and root path kept here.
 */
import { isPathRoutingMode } from "#www/foundations/flags/static-flags.ts";

export const rootPath = "/";

/**
 * Encoding keeps an id in one segment: a "/" inside it becomes "%2F".
 */
const withSegment = (path: string, segment: string): string => `${path}/${encodeURIComponent(segment)}`;

export const chatPath = (chatId: string): string => withSegment("/chats", chatId);
export const scheduledMessagesPath = (chatId: string): string => `${chatPath(chatId)}/scheduled`;
export const userPath = (guid: string): string => withSegment("/user", guid);
export const chatAliasPath = (alias: string): string => withSegment("/c", alias);
export const staffPath = (nickname: string): string => withSegment("/staff", nickname);
export const meetingPath = (meetingId: string): string => withSegment("/j", meetingId);

/** With path routing the secret part stands behind a "#", where no server sees it. */
const secretPath = (path: string, secret: string, pathRouting: boolean): string =>
  `${path}${pathRouting ? "#" : "/"}${encodeURIComponent(secret)}`;

/**
 * For "abc" this gives "/join#abc" with path routing and "/join/abc" without.
 */
export const joinPath = (hash: string, pathRouting = isPathRoutingMode()): string =>
  secretPath("/join", hash, pathRouting);
export const linkPath = (token: string, pathRouting = isPathRoutingMode()): string =>
  secretPath("/link", token, pathRouting);

export function joinRouteToUrl(baseUrl: string, route: string, pathRouting = isPathRoutingMode()): string {
  if (!pathRouting) {
    return `${baseUrl}#${route}`;
  }
  const url = new URL(baseUrl);
  // "/join#h" on a page at "/chat/" gives the path "/chat/join" and the hash "h"; the trailing
  // slash goes first to avoid a double one.
  const [path = "", hash] = route.split("#");
  url.pathname = url.pathname.replace(/\/+$/, "") + path;
  if (hash !== undefined) {
    url.hash = hash;
  }
  return url.href;
}

/** Turns an address whose hash holds a route into one whose path does. */
export function hashUrlToPathUrl(address: string, prefix = ""): string {
  const url = new URL(address);
  if (!url.hash.startsWith("#/")) {
    return address;
  }
  const route = new URL(url.hash.slice(1), url.origin);
  // "#/join/abc?x=1" splits into base "/join" and secret "abc", so the address ends as
  // "/join?x=1#abc". Other routes do not match and take the branch below, which clears the hash.
  const [, base, secret] = /^(\/join|\/link)\/(.*)$/.exec(route.pathname) ?? [];
  if (base) {
    url.pathname = prefix + base;
    url.hash = secret ?? "";
  } else {
    url.hash = "";
    if (route.pathname !== rootPath) {
      url.pathname = prefix + route.pathname;
    }
  }
  for (const [name, value] of route.searchParams) {
    url.searchParams.append(name, value);
  }
  return url.href;
}

/** "@ann" and "/@ann" lead to the user of that nickname. */
export const nicknamePathPattern = /^\/?@/;
export const normalizeRoutePath = (path: string): string => path.replace(nicknamePathPattern, "") || rootPath;
export const isRootPath = (path = rootPath): boolean => normalizeRoutePath(path) === rootPath;
export const stripHashSign = (text: string): string => text.replace(/^#/, "");
