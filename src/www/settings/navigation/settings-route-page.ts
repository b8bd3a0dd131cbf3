/*
 * Reads the settings page from the window's address and writes the current section back to it.
 */
import { getAppHistory } from "#www/foundations/navigation/app-history.ts";
import { routeTable } from "#www/foundations/navigation/route-table.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { getParentSection, type SettingsPageId } from "./settings-page-ids.ts";

const pageParameter = "page";

/**
 * The cast does not check the value; a missing parameter gives undefined.
 */
export const getRoutePage = (): SettingsPageId | undefined =>
  (new URLSearchParams(getAppHistory().location.search).get(pageParameter) as SettingsPageId | null) ?? undefined;

/** With the section in the window's address, a reload comes back to it. */
export function keepPageInRoute(pageId: SettingsPageId): void {
  const appHistory = getAppHistory();
  const { pathname } = appHistory.location;
  // A subpage is written as its section: edit-folder gives ?page=folders.
  const search = `?${pageParameter}=${getParentSection(pageId)}`;
  // Other paths are left alone, and an unchanged search is not written again.
  if (pathname === routeTable.SETTINGS_PATH && appHistory.location.search !== search) {
    modalsManager.withUnblockNavigation(() => appHistory.replace({ pathname, search }));
  }
}
