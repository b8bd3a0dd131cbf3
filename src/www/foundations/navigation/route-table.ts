/*
 * Holds the client's path patterns and decides which of them a location fits. createRouteMatcher
 * turns a set of handlers into a function that tries the matched routes in order and returns the
 * result of the first fit, or that of unknown. The path predicates go round that order and test
 * single patterns directly. showsChat is itself such a matcher, with handlers that answer true or
 * false, so it follows the same order as any other.
 */
import { matchRoute, type RouteParams } from "./match-route.ts";

/** Every route of the client. Timestamps are those of messages, in microseconds. */
export const routeTable = {
  HOME_PATH: "/",
  CHATS_PATH: "/chats",
  CHAT_PATH: "/chats/:id/:timestamp?",
  SCHEDULED_PATH: "/chats/:chatId/scheduled",
  ALIAS_PATH: "/c/:alias/:timestamp?",
  JOIN_PATH: "/join",
  JOIN_HASH_PATH: "/join/:hash/:timestamp?",
  JOIN_THREAD_PATH: "/join/:hash/:timestamp/:threadMessageTimestamp",
  AUTOJOIN_PATH: "/autoJoin/:autoJoinHash/:hash/:timestamp?",
  AUTOJOIN_THREAD_PATH: "/autoJoin/:autoJoinHash/:hash/:timestamp/:threadMessageTimestamp",
  STAFF_PATH: "/staff/:nickname/:timestamp?",
  USER_PATH: "/user/:guid/:timestamp?",
  LINK_PATH: "/link",
  LINK_TOKEN_PATH: "/link/:token",
  STICKERS_PATH: "/stickers/:packId",
  SETTINGS_PATH: "/settings",
  FORWARD_PATH: "/forward",
  THREADS_PATH: "/threads",
  MEETING_PATH: "/meeting",
  MEETING_JOIN_PATH: "/j/:meetingId",
  PLANNING_PATH: "/planning",
  CONFERENCES_HISTORY_PATH: "/conferences-history",
  CONFERENCE_SESSION_PATH: "/conferences-history/:conferenceId/:sessionId",
} as const;

export interface RouteLocation {
  pathname: string;
  hash: string;
}

type RouteHandler<Result> = (params: RouteParams) => Result;

/**
 * Two patterns may share a handler: join and autojoin receive threadMessageTimestamp only when the
 * longer thread pattern fits.
 */
export interface RouteHandlers<Result> {
  scheduledMessages: RouteHandler<Result>;
  chats: RouteHandler<Result>;
  user: RouteHandler<Result>;
  join: RouteHandler<Result>;
  alias: RouteHandler<Result>;
  nickname: RouteHandler<Result>;
  autojoin: RouteHandler<Result>;
  link: RouteHandler<Result>;
  stickers: RouteHandler<Result>;
  unknown: () => Result;
}

// The order counts: "/chats/1/scheduled" also fits the pattern of a chat.
const matchedRoutes = [
  ["SCHEDULED_PATH", "scheduledMessages"],
  ["CHAT_PATH", "chats"],
  ["USER_PATH", "user"],
  ["JOIN_HASH_PATH", "join"],
  ["JOIN_THREAD_PATH", "join"],
  ["ALIAS_PATH", "alias"],
  ["STAFF_PATH", "nickname"],
  ["AUTOJOIN_PATH", "autojoin"],
  ["AUTOJOIN_THREAD_PATH", "autojoin"],
  ["LINK_TOKEN_PATH", "link"],
  ["STICKERS_PATH", "stickers"],
] as const;

/** Links of the web client carry the hash or token of these two behind a "#". */
export const isJoinOrLinkRoot = (pathname: string): boolean =>
  pathname === routeTable.JOIN_PATH || pathname === routeTable.LINK_PATH;

/** Calls the handler of the first route that the location fits. */
export function createRouteMatcher<Result>(handlers: RouteHandlers<Result>) {
  return ({ pathname, hash }: RouteLocation): Result => {
    // "/join" with "#h1" becomes "/join/h1" and fits JOIN_HASH_PATH. Without a hash it becomes
    // "/join/", which lacks the required segment and ends in unknown.
    const path = isJoinOrLinkRoot(pathname) ? `${pathname}/${hash.replace(/^#/, "")}` : pathname;
    for (const [route, handler] of matchedRoutes) {
      const params = matchRoute(routeTable[route], path);
      if (params) return handlers[handler](params);
    }
    return handlers.unknown();
  };
}

/**
 * A pattern without parameters, such as HOME_PATH, gives an empty object when it fits, so only
 * undefined means no.
 */
const fitsAny = (pathname: string, routes: readonly (keyof typeof routeTable)[]): boolean =>
  routes.some(route => matchRoute(routeTable[route], pathname) !== undefined);

/**
 * Goes by the patterns alone, without the order of the matcher: "/chats/1/scheduled" is true here
 * but false for isChatScreenLocation.
 */
export const isChatPagePath = (pathname: string): boolean =>
  fitsAny(pathname, ["CHAT_PATH", "ALIAS_PATH", "SCHEDULED_PATH"]);

export const isHomeOrChatsPath = (pathname: string): boolean => fitsAny(pathname, ["HOME_PATH", "CHATS_PATH"]);

export const isMeetingJoinPath = (pathname: string): boolean => fitsAny(pathname, ["MEETING_JOIN_PATH"]);

/**
 * Encoding keeps a slash inside its own segment: "a/b" and "7" give
 * "/conferences-history/a%2Fb/7", which still has the two segments that CONFERENCE_SESSION_PATH
 * asks for.
 */
export const conferenceSessionPath = (conferenceId: string, sessionId: string): string =>
  `${routeTable.CONFERENCES_HISTORY_PATH}/${encodeURIComponent(conferenceId)}/${encodeURIComponent(sessionId)}`;

const yes = () => true;
const no = () => false;

/**
 * No handler is optional, so one added to RouteHandlers must be decided here too before this
 * compiles.
 */
const showsChat = createRouteMatcher({
  chats: yes,
  user: yes,
  nickname: yes,
  alias: yes,
  scheduledMessages: no,
  join: no,
  autojoin: no,
  link: no,
  stickers: no,
  unknown: no,
});

/**
 * The home and list paths are not among the matched routes; showsChat alone would send them to
 * unknown and answer false.
 */
export const isChatScreenLocation = (location: RouteLocation): boolean =>
  isHomeOrChatsPath(location.pathname) || showsChat(location);
