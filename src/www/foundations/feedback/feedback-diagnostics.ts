/*
 * Gathers facts about the page, screen, build and user into one flat record, and works out an
 * email for the same user. The store's part comes in as an argument; the rest is read from page
 * globals at the time of the call.
 */
import { operator } from "#config/operator.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

/** What of the store helps to find a user's case. */
export interface FeedbackContext {
  user?: { guid: string; nickname?: string | undefined; email?: string | undefined } | undefined;
  error?: { label?: string | undefined; error?: Error | null | undefined } | undefined;
  callGuid?: string | undefined;
}

/**
 * A falsy condition spreads nothing, so guid, login and call_guid are then absent as keys, while
 * the other keys stay with an undefined value.
 */
export function getFeedbackDiagnostics({ user, error, callGuid }: FeedbackContext): Record<string, string | undefined> {
  const { width, height, colorDepth } = screen;
  return {
    client: "Desktop",
    page: `${location.href} ${document.title}`,
    referrer: document.referrer,
    browser: navigator.userAgent,
    screen: `${width}×${height}×${colorDepth}`,
    window: `${innerWidth}×${innerHeight}`,
    app_version: getGlobalParam("version", "unknown"),
    "u-uid": getGlobalParam("zwuid"),
    device_id: (globalThis as { deviceId?: string }).deviceId,
    reqid: getGlobalParam("reqid"),
    ...(user && { guid: user.guid }),
    ...(user?.nickname && { login: user.nickname }),
    error: error?.label || error?.error?.message,
    ...(callGuid && getStaticFlag("calls", false) && { call_guid: callGuid }),
  };
}

export function getFeedbackEmail({ user }: FeedbackContext): string {
  const login = getGlobalParam("login");
  // A login such as "anna" gets the operator's mail domain, one with "@" is kept whole. Either
  // wins over the store's email.
  if (login) return login.includes("@") ? login : `${login}@${operator.mailDomain}`;
  return user?.email ?? "";
}
