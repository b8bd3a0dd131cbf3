import { session } from "electron";
import { mainConfig } from "#main/main-config.ts";

const granted = new Set(["media", "notifications", "fullscreen", "clipboard-read", "clipboard-sanitized-write"]);

/** Camera, microphone and notifications are for our own pages, never for what they show in frames. */
export function installPagePermissions(): void {
  const origin = `${mainConfig.protocolName}://files`;
  session.defaultSession.setPermissionRequestHandler((_contents, permission, callback, { requestingUrl }) =>
    callback(granted.has(permission) && requestingUrl.startsWith(`${origin}/`)),
  );
  session.defaultSession.setPermissionCheckHandler(
    (_contents, permission, requestingOrigin) =>
      granted.has(permission) && requestingOrigin.replace(/\/$/, "") === origin,
  );
}
