import { takeCgiParam } from "#www/foundations/page/cgi-params.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

/** The query with which the page was opened; later readers take its parameters away one by one. */
export const initialCgiParams: Readonly<Record<string, string | undefined>> = { ...getGlobalParam("cgi") };

export const takeNotificationClickTimestamp = (): number | undefined =>
  takeCgiParam("notificationClickTimestamp", Number);
export const takeActionParam = (): string | undefined => takeCgiParam("action");
