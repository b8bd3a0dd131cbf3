import type { FlagsInfo } from "./page-parameters.ts";

/** What the main process hands to one window before its page runs. */
export interface PageEnvironment {
  nonce: string;
  version: string;
  config: Record<string, unknown>;
  backendConfig: Record<string, unknown>;
  flagsInfo: FlagsInfo;
  deviceId: string;
  debugMode: string;
  isAppNotificationsFirstInit: boolean;
  /** The page has not yet taken over what an earlier release kept elsewhere. */
  isStorageMoveDue: boolean;
}
