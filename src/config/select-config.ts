import {
  type AppConfig,
  desktopAppConfig,
  desktopAppConfigInternal,
  desktopDevelopmentAppConfig,
  desktopDevelopmentAppConfigInternal,
} from "./app-sets.ts";
import {
  desktopConfig,
  desktopConfigInternal,
  desktopDevelopmentConfig,
  desktopDevelopmentConfigInternal,
  type FrontendConfig,
} from "./frontend-sets.ts";

/** `isDev` tells a development build, `useDevelopment` asks for its sets. */
export function selectFrontendConfig(isDev: boolean, useDevelopment: boolean, isTeam: boolean): FrontendConfig {
  const isDevelopmentSet = isDev && useDevelopment;
  if (isTeam) return isDevelopmentSet ? desktopDevelopmentConfigInternal : desktopConfigInternal;
  const set = isDevelopmentSet ? desktopDevelopmentConfig : desktopConfig;
  if (isDev && typeof process !== "undefined") {
    const { HALVORA_URL, DOC_VIEWER_URL } = process.env;
    if (HALVORA_URL) set.halvoraUrl = HALVORA_URL;
    if (DOC_VIEWER_URL) set.docViewerHost = DOC_VIEWER_URL;
  }
  return set;
}

export function selectAppConfig(isDev: boolean, useDevelopment: boolean, isTeam: boolean): AppConfig {
  const isDevelopmentSet = isDev && useDevelopment;
  if (isTeam) return isDevelopmentSet ? desktopDevelopmentAppConfigInternal : desktopAppConfigInternal;
  return isDevelopmentSet ? desktopDevelopmentAppConfig : desktopAppConfig;
}
