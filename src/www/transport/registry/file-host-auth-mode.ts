import { appConfig } from "#www/foundations/config/app-config.ts";
import { isOauthWebMode } from "#www/foundations/page/environment.ts";
import type { FileAuthMode } from "./transport-params.ts";

function getSecureHost(address: string): string | undefined {
  try {
    const { protocol, host } = new URL(address);
    return protocol === "https:" ? host : undefined;
  } catch {
    return undefined;
  }
}

/** How a request for a file proves who asks; nothing for addresses that are none of our file hosts. */
export function getFileHostAuthMode(url: string): FileAuthMode {
  const host = getSecureHost(url);
  const isPublic = host === appConfig.get("filePublicHost");
  const isPrivate = host === appConfig.get("filePrivateHost");
  if (!host || (!isPublic && !isPrivate)) return undefined;
  if (isOauthWebMode()) return "oauth";
  return isPublic ? undefined : "cookie";
}
