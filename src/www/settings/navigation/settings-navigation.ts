import { UiChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { isHalvoraUIEnabled } from "#www/foundations/flags/static-flags.ts";
import { type SettingsPageId, SettingsSection } from "./settings-page-ids.ts";

export interface SettingsPageRequest {
  pageId: SettingsPageId;
  params?: object | undefined;
}

export interface OpenSettingsEvent {
  /** The window's address asked for the settings: closing them leaves it. */
  byRoute: boolean;
  payload?: SettingsPageRequest;
}

const request = (data: OpenSettingsEvent) => appEmitter.emit("ipc", { type: UiChannel.OPEN_SETTINGS, data });

export const openSettings = (pageId?: SettingsPageId, params?: object): void =>
  request({ byRoute: false, ...(pageId && { payload: { pageId, params } }) });

export const openSettingsByRoute = (): void => request({ byRoute: true });

/** Links to these pages lead into the client only where it is centred on meetings; else their caller opens them. */
function openSettingsPageInApp(pageId: SettingsPageId): boolean {
  if (!isHalvoraUIEnabled()) return false;
  openSettings(pageId);
  return true;
}

export const openAccountSettings = (): boolean => openSettingsPageInApp(SettingsSection.ACCOUNT);
export const openPrivacySettings = (): boolean => openSettingsPageInApp(SettingsSection.PRIVACY);
