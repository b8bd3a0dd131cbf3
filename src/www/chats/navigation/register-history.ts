/*
 * Starts the tracking of locations, then performs the navigation asked for by the page's
 * parameters or, without one, reports the opening location to the chat timer. The listener goes on
 * first, so that the initial redirect is followed like any later move.
 */
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import type { AppHistory } from "#www/foundations/navigation/app-history.ts";
import { takeUtmSource } from "#www/foundations/page/cgi-params.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { chatOpenTimer } from "#www/foundations/telemetry/chat-open-timer.ts";
import { navigateToChat } from "./navigate.ts";
import { takeNotificationClickTimestamp } from "./page-query.ts";
import { followVisitedLocations } from "./visited-locations.ts";

const debug = createDebugLogger("history");

/** Follows the history and carries out the navigation that the page was opened for. */
export function registerHistory(history: AppHistory): void {
  followVisitedLocations(history, ({ pathname }) => {
    debug("%s", pathname);
    chatOpenTimer.handleLocationChange(pathname, { source: "history_change" });
  });
  // A botId wins over a guid, and either wins over a chatId. When one is given, the function
  // returns after navigating and the notification timestamp is not taken.
  const guid = getGlobalParam("botId") ?? getGlobalParam("guid");
  const chatId = getGlobalParam("chatId");
  if (guid || chatId) {
    const target = guid ? { guid } : { chatId };
    navigateToChat({ ...target, redirect: true, logParams: { initial: true, source: "query_params" } });
    return;
  }
  const eventTimestamp = takeNotificationClickTimestamp();
  // The UTM source is asked for only when there is no click timestamp.
  const source = eventTimestamp ? "notification" : (takeUtmSource() ?? "history_change");
  chatOpenTimer.handleLocationChange(history.location.pathname, { initial: true, source, eventTimestamp });
}
