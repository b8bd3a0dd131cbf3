/*
 * Answers which chat or page a history location stands for. A location, the current one by
 * default, first has its nickname shorthand rewritten to a staff path; the route matcher then
 * turns the route's parameters into a navigation target. The last target stays in module state, so
 * repeated questions about one location skip the matching.
 */
import { getAppHistory, type Location } from "#www/foundations/navigation/app-history.ts";
import { createRouteMatcher, routeTable } from "#www/foundations/navigation/route-table.ts";
import type { NavigationTarget } from "./navigation-target.ts";
import { nicknamePathPattern, staffPath } from "./route-paths.ts";

export type RouteLocation = Pick<Location, "pathname" | "hash">;

const getLocation = (): RouteLocation => getAppHistory().location;

/** The path that routes are matched with: "/@ann" stands for the page of a nickname. */
export const getRoutePath = ({ pathname }: RouteLocation = getLocation()): string =>
  nicknamePathPattern.test(pathname) ? staffPath(pathname.replace(nicknamePathPattern, "")) : pathname;
export const getCurrentPathname = (): string => getRoutePath();

/**
 * Link, sticker and unknown routes name no chat, so they yield undefined, and that result is
 * remembered like any other.
 */
const targetNothing = () => undefined;
const matchTarget = createRouteMatcher<NavigationTarget | undefined>({
  chats: ({ id }) => ({ chatId: id }),
  scheduledMessages: ({ chatId }) => ({ chatId }),
  user: ({ guid }) => ({ guid }),
  alias: ({ alias }) => ({ alias }),
  nickname: ({ nickname }) => ({ nickname }),
  join: ({ hash }) => ({ inviteHash: hash }),
  autojoin: ({ hash }) => ({ inviteHash: hash }),
  link: targetNothing,
  stickers: targetNothing,
  unknown: targetNothing,
});

/**
 * One entry is enough, since a changed path or hash replaces it. The hash belongs to the key
 * because a join secret can stand there. Callers share the returned object and must not alter it.
 */
let lastTarget: { key: string; target: NavigationTarget | undefined } | undefined;

/** The chat that the location names, in whatever way. */
export function getRouteChatTarget(location: RouteLocation = getLocation()): NavigationTarget | undefined {
  const pathname = getRoutePath(location);
  const key = pathname + location.hash;
  if (lastTarget?.key !== key) {
    lastTarget = { key, target: matchTarget({ pathname, hash: location.hash }) };
  }
  return lastTarget.target;
}

/**
 * Compares the raw pathname exactly; the hash plays no part.
 */
const isPath = (path: string, { pathname }: RouteLocation = getLocation()): boolean => pathname === path;
export const isHomeRoute = (location?: RouteLocation): boolean => isPath(routeTable.HOME_PATH, location);
export const isThreadsRoute = (location?: RouteLocation): boolean => isPath(routeTable.THREADS_PATH, location);
export const isMeetingRoute = (location?: RouteLocation): boolean => isPath(routeTable.MEETING_PATH, location);
