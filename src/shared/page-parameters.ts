/** Flag texts by name; "1" is on, "0" is off. */
export type FlagValues = Record<string, string>;

/** Layers of flags: runtime values hide experiments, which hide the built-in defaults. */
export interface FlagsRecord {
  base: FlagValues;
  runtime: FlagValues;
  experiments?: FlagValues;
}

export interface FlagsInfo {
  flags: FlagsRecord;
  staticFlags: FlagsRecord;
  oldFlags: FlagValues;
  rawExpsResponse?: unknown;
}

/** What a page learns from the main process at its start. Plain data: it crosses the process border by copy. */
export interface PageParameters {
  serviceId: number;
  tallyxId: string;
  nonce: string;
  catchUrlClick: boolean;
  lang: string;
  reactions: Record<string, unknown>;
  userGeoPoint: [string, string];
  userRegion: string;
  userRegionId: number;
  widgetId: string;
  kuid: string;
  zwuid: string;
  tld: string;
  page: string;
  device: string;
  isDesktop: boolean;
  isTamrixNet: boolean;
  loggedIn: boolean;
  backendConfig: Record<string, unknown>;
  isTeam: boolean;
  isTeamUserInExternal?: boolean;
  isTamrixSsoUser?: boolean;
  version: string;
  rumPage: string;
  backend: string;
  config: Record<string, unknown>;
  backendRequestTimestamp: string;
  reqid: string;
  urlPreviewProviders: string[];
  isAppNotificationsFirstInit: boolean;
  debugMode?: string;
  appGeneration: string;
  flags: FlagsRecord;
  staticFlags: FlagsRecord;
  isNotificationSoundSupported: boolean;
  rawExpsResponse?: unknown;
  isHalvoraSupported: boolean;
  shouldUseOggOpusEncoder: boolean;
  shouldUseClipboardApi: boolean;
  rokkelUrl: string;
}
