import { Signal } from "#shared/signal/signal.ts";
import { isHomeHubEnabled } from "#www/foundations/flags/static-flags.ts";
import { getAppHistory } from "#www/foundations/navigation/app-history.ts";
import { routeTable } from "#www/foundations/navigation/route-table.ts";
import { chatOpenTimer } from "#www/foundations/telemetry/chat-open-timer.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { resolveChatTarget } from "#www/state/selectors/resolve-chat-target.ts";
import { getRouteChatTarget, isMeetingRoute } from "./current-location.ts";
import { matchChatTarget, type NavigationTarget } from "./navigation-target.ts";
import { chatAliasPath, chatPath, joinPath, rootPath, staffPath, userPath } from "./route-paths.ts";
import { getPreviousLocation } from "./visited-locations.ts";

/** A navigation led to where the user already is: what lies over the screen closes all the same. */
export const onRouteReset = new Signal<void>();

export function getCurrentChatId(): string | undefined {
  const target = getRouteChatTarget();
  return target && resolveChatTarget(getAppStore().getState(), target);
}

export interface NavigationOptions {
  /** The page went there by itself: side layers stay open. */
  redirect?: boolean | undefined;
  replace?: boolean | undefined;
  /** Keeps what the screen stored with the current location. */
  preserveState?: boolean | undefined;
}

export function navigateToPath(path: string, { redirect, replace, preserveState }: NavigationOptions = {}): void {
  const appHistory = getAppHistory();
  const { location } = appHistory;
  if (location.pathname + location.hash === path) {
    onRouteReset.dispatch();
    return;
  }
  const kept = preserveState && typeof location.state === "object" ? location.state : undefined;
  const state = redirect || kept ? { ...kept, redirected: !!redirect } : undefined;
  if (redirect || replace) {
    appHistory.replace(path, state);
  } else {
    appHistory.push(path, state);
  }
}

export const navigateHome = (options?: NavigationOptions): void => navigateToPath(rootPath, options);

/** Where the list of chats stands. */
export const getListPath = (): string => (isHomeHubEnabled() ? routeTable.CHATS_PATH : rootPath);

/** Leaves the open chat for the list of chats. */
export const navigateToRoot = (options?: NavigationOptions): void => navigateToPath(getListPath(), options);

/** Back to where the meeting was joined from. */
export function leaveMeetingRoute(): void {
  if (isMeetingRoute()) {
    const previous = getPreviousLocation();
    navigateToPath(previous && !isMeetingRoute(previous) ? previous.pathname : getListPath());
  }
}

const getTargetPath = matchChatTarget<string>({
  chatId: chatPath,
  guid: userPath,
  alias: chatAliasPath,
  nickname: staffPath,
  inviteHash: hash => joinPath(hash),
  unknown: getListPath,
});

export interface ChatNavigation extends NavigationTarget, NavigationOptions {
  /** The message to begin at. */
  anchorTimestamp?: number | undefined;
}

/** Tells the caller's log of a navigation. */
export type NavigationHit = (name: "navigate", params: Record<string, unknown>) => void;

export function navigateToChat(navigation: ChatNavigation, hit?: NavigationHit): void {
  const { anchorTimestamp, logParams, redirect, replace, preserveState, ...target } = navigation;
  const chatId = target.chatId ?? resolveChatTarget(getAppStore().getState(), target);
  // The id of a private chat needs no look-up on the way; for the others the link stays as it was given.
  const path =
    target.guid && chatId && getAppStore().getState().chats.has(chatId) ? chatPath(chatId) : getTargetPath(target);
  hit?.("navigate", { type: "chat", chatId, anchor: anchorTimestamp, ...logParams });
  if (logParams) chatOpenTimer.navigate(path, logParams, redirect);
  navigateToPath(anchorTimestamp ? `${path}/${anchorTimestamp}` : path, { redirect, replace, preserveState });
}
