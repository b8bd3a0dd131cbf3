import { appConfig } from "#www/foundations/config/app-config.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";

/** Address of the push service; a flag moves the public edition to a host of its own for sockets. */
export function getPushSocketUrl(query: string): string {
  const address = String(appConfig.get("pellunUrl", { query }));
  if (isTeamBuild || !getStaticFlag("enablePellunWsAddress", false)) return address;
  const url = new URL(address);
  if (url.hostname !== appConfig.get("pellunHost")) return address;
  url.hostname = String(appConfig.get("pellunWsHost"));
  return url.href;
}
