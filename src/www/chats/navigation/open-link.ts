import { buildChatLink } from "#www/chats/model/chat-link.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import { navigateToPath } from "./navigate.ts";

const withoutSlash = (path: string) => path.replace(/\/+$/, "");

/** The route that an address of the web client names; nothing for a page of somebody else. */
export function findOwnRoute(url: string, sites: readonly string[]): string | undefined {
  if (!URL.canParse(url)) return undefined;
  const { origin, pathname, hash } = new URL(url);
  const isOwn = sites.some(site => {
    const own = new URL(site);
    return own.origin === origin && withoutSlash(own.pathname) === withoutSlash(pathname);
  });
  return isOwn && hash.startsWith("#/") ? hash.slice(1) : undefined;
}

/** Chats and invitations open here, everything else outside. */
export function openLink(url: string): void {
  const sites = [buildChatLink(appConfig, true), appConfig.get("commonUrl"), appConfig.get("legalUrl")];
  const route = findOwnRoute(url, sites);
  if (route) navigateToPath(route);
  else openExternalUrl(url);
}
