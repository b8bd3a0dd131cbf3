import type { FrontendConfig } from "#config/frontend-sets.ts";
import type { Config } from "#shared/config/config.ts";
import { isLegalDomain, isTeamBuild } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

/** Say how the page looks; a link made here opens with the same look. */
const inheritedParams = ["lang", "theme", "workspaceId"] as const;

/** An edition may show links under an origin of their own. */
type LinkConfig = Pick<Config<FrontendConfig & { messengerLinkOrigin?: string }>, "get">;

export interface ChatLinkOptions {
  shouldUseCurrentOrigin?: boolean;
}

/** Address of a chat page that opens outside this client too: the page's own scheme would lead nowhere. */
export function buildChatLink(
  config: LinkConfig,
  withoutQuery: boolean,
  path = "",
  query: Readonly<Record<string, string>> = {},
  { shouldUseCurrentOrigin = false }: ChatLinkOptions = {},
): string {
  const origin = shouldUseCurrentOrigin ? undefined : config.get("messengerLinkOrigin");
  const site = config.get(isLegalDomain ? "legalUrl" : "baseUrl").replace(/\/+$/, "");
  const base = origin ? `${origin}${isTeamBuild || isLegalDomain ? "/" : "/chat/"}` : `${site}/`;
  if (withoutQuery) {
    return base + path;
  }
  const cgi = getGlobalParam("cgi") ?? {};
  const inherited = inheritedParams.flatMap(name => (cgi[name] === undefined ? [] : [[name, cgi[name]]]));
  const search = new URLSearchParams({ ...query, ...Object.fromEntries(inherited) }).toString();
  return `${base}${path}${search && `?${search}`}`;
}
