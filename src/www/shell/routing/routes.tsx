/*
 * Ties address patterns to screens and turns the text parameters of an address into props. Callers
 * get the table filtered to the screens that are built and not switched off, then take the first
 * pattern that fits. Chats reach the same chatRoute screen by several patterns, which differ in
 * the parameter that names the chat.
 */
import type { ReactNode } from "react";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import type { RouteParams } from "#www/foundations/navigation/match-route.ts";
import { routeTable } from "#www/foundations/navigation/route-table.ts";
import { isScreenBuilt, type ScreenName } from "#www/shell/built-screens.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";
import { JoinRoute, LinkTokenRoute, TargetRoute } from "./chat-routes.tsx";

interface Route {
  pattern: string;
  /**
   * Has to agree with what render draws in the end, since the filter looks at this field and not
   * at render.
   */
  screen: ScreenName;
  isEnabled?: () => boolean;
  render: (params: RouteParams) => ReactNode;
}

/**
 * Missing, empty, zero and non-numeric text all give undefined, because "abc" becomes NaN and "0"
 * becomes 0, and both are falsy.
 */
const toTimestamp = (text: string | undefined): number | undefined => (text && Number(text)) || undefined;

const home = () => <Screen name="home" />;

/**
 * The first argument is the field of the navigation target, the second the parameter's name in the
 * pattern. They differ for CHAT_PATH, where id fills chatId.
 */
const chatBy =
  (by: "chatId" | "alias" | "guid" | "nickname", param: string) =>
  ({ [param]: value = "", timestamp }: RouteParams) => (
    <TargetRoute by={by} value={value} timestamp={toTimestamp(timestamp)} />
  );

/**
 * Serves four patterns; a parameter that a pattern lacks arrives as undefined, and JoinRoute then
 * skips the effect that needs it.
 */
const join = (params: RouteParams) => (
  <JoinRoute
    inviteHash={params.hash ?? ""}
    autoJoinHash={params.autoJoinHash}
    timestamp={toTimestamp(params.timestamp)}
    threadMessageTimestamp={toTimestamp(params.threadMessageTimestamp)}
  />
);

/** The first route that fits wins, so the order counts. */
const routes: readonly Route[] = [
  { pattern: routeTable.HOME_PATH, screen: "home", render: home },
  { pattern: routeTable.CHATS_PATH, screen: "home", render: home },
  {
    pattern: routeTable.THREADS_PATH,
    screen: "threads",
    isEnabled: () => Boolean(getStaticFlag("enableThreadsList")),
    render: () => <Screen name="threads" />,
  },
  { pattern: routeTable.MEETING_PATH, screen: "meeting", render: () => <Screen name="meeting" /> },
  {
    pattern: routeTable.LINK_TOKEN_PATH,
    screen: "chatRoute",
    render: ({ token = "" }) => <LinkTokenRoute token={token} />,
  },
  { pattern: routeTable.ALIAS_PATH, screen: "chatRoute", render: chatBy("alias", "alias") },
  {
    pattern: routeTable.SCHEDULED_PATH,
    screen: "scheduledMessages",
    render: ({ chatId = "" }) => <Screen name="scheduledMessages" chatId={chatId} />,
  },
  { pattern: routeTable.CHAT_PATH, screen: "chatRoute", render: chatBy("chatId", "id") },
  { pattern: routeTable.JOIN_HASH_PATH, screen: "chatRoute", render: join },
  { pattern: routeTable.JOIN_THREAD_PATH, screen: "chatRoute", render: join },
  { pattern: routeTable.AUTOJOIN_PATH, screen: "chatRoute", render: join },
  { pattern: routeTable.AUTOJOIN_THREAD_PATH, screen: "chatRoute", render: join },
  { pattern: routeTable.USER_PATH, screen: "chatRoute", render: chatBy("guid", "guid") },
  { pattern: routeTable.STAFF_PATH, screen: "chatRoute", render: chatBy("nickname", "nickname") },
  { pattern: routeTable.SETTINGS_PATH, screen: "settings", render: () => <Screen name="settings" /> },
  {
    pattern: routeTable.STICKERS_PATH,
    screen: "stickerPack",
    render: ({ packId = "" }) => <Screen name="stickerPack" packId={packId} />,
  },
];

/**
 * Filtered anew at each call, so a flag is read at that time and not when the module loads. A
 * route without isEnabled counts as enabled.
 */
export const getBuiltRoutes = (): readonly Route[] =>
  routes.filter(({ screen, isEnabled }) => isScreenBuilt(screen) && (isEnabled?.() ?? true));
