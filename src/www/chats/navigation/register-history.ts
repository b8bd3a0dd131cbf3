import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import type { AppHistory } from "#www/foundations/navigation/app-history.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { navigateToChat } from "./navigate.ts";
import { followVisitedLocations } from "./visited-locations.ts";

const debug = createDebugLogger("history");

/** Follows the history and carries out the navigation that the page was opened for. */
export function registerHistory(history: AppHistory): void {
  followVisitedLocations(history, ({ pathname }) => debug("%s", pathname));
  const guid = getGlobalParam("botId") ?? getGlobalParam("guid");
  const chatId = getGlobalParam("chatId");
  if (guid || chatId) {
    const target = guid ? { guid } : { chatId };
    navigateToChat({ ...target, redirect: true, logParams: { initial: true, source: "query_params" } });
  }
}
