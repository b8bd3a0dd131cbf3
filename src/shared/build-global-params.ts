import type { FlagsRecord, PageParameters } from "./page-parameters.ts";

const desktopServiceId = 28;
/** Counter ids of the region, the messenger and the desktop application. */
const monitoringPage = "28.3196.2048";
const analyticsCounterId = "10000028";

/** One id for all records built in one page, or in the main process. */
export const reqid = `${Date.now()}.${Math.random()}`;

export interface GlobalParamsOptions {
  config: Record<string, unknown>;
  backendConfig: Record<string, unknown>;
  version: string;
  nonce?: string | undefined;
  lang?: string | undefined;
  isTeam?: boolean | undefined;
  rokkelUrl?: string | undefined;
  deviceId?: string | undefined;
  debugMode?: string | undefined;
  flags?: FlagsRecord | undefined;
  staticFlags?: FlagsRecord | undefined;
  rawExpsResponse?: unknown;
  isAppNotificationsFirstInit?: boolean | undefined;
}

export function buildGlobalParams({
  config,
  backendConfig,
  version,
  nonce = "",
  lang = "ru",
  isTeam = false,
  rokkelUrl = "",
  deviceId = "",
  debugMode,
  flags = { base: {}, runtime: {} },
  staticFlags = { base: {}, runtime: {} },
  rawExpsResponse,
  isAppNotificationsFirstInit = false,
}: GlobalParamsOptions): PageParameters {
  return {
    serviceId: desktopServiceId,
    tallyxId: analyticsCounterId,
    nonce,
    catchUrlClick: false,
    lang,
    reactions: {},
    userGeoPoint: ["", ""],
    userRegion: "",
    userRegionId: 0,
    widgetId: "",
    kuid: "",
    zwuid: deviceId,
    tld: "ru",
    page: isTeam ? "desktop-internal" : "desktop",
    device: "app",
    isDesktop: true,
    isTamrixNet: false,
    loggedIn: true,
    backendConfig,
    isTeam,
    version,
    rumPage: monitoringPage,
    backend: "production",
    config,
    backendRequestTimestamp: String(Date.now()),
    reqid,
    urlPreviewProviders: isTeam ? ["MARQUEN"] : [],
    isAppNotificationsFirstInit,
    ...(debugMode !== undefined && { debugMode }),
    appGeneration: "norvik",
    flags,
    staticFlags,
    isNotificationSoundSupported: true,
    ...(rawExpsResponse !== undefined && { rawExpsResponse }),
    isHalvoraSupported: true,
    shouldUseOggOpusEncoder: false,
    shouldUseClipboardApi: true,
    rokkelUrl,
  };
}
