/*
 * Asks for the settings by emitting an event, so callers need not import the dialog. The two
 * openers differ in byRoute and in whether they can name a page.
 */
import { UiChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import type { SettingsPageId } from "./settings-page-ids.ts";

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

/**
 * Without a pageId there is no payload, and params are dropped too.
 */
export const openSettings = (pageId?: SettingsPageId, params?: object): void =>
  request({ byRoute: false, ...(pageId && { payload: { pageId, params } }) });

export const openSettingsByRoute = (): void => request({ byRoute: true });
