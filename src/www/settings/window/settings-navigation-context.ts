import { createContext, useContext } from "react";
import type { SettingsPageId } from "#www/settings/navigation/settings-page-ids.ts";

/** What is asked before a page with unsaved changes is left. */
export interface ExitConfirm {
  title: string;
  subtitle: string;
  confirmLabel: string;
  cancelLabel: string;
}

export interface SettingsNavigation {
  currentPageId: SettingsPageId;
  currentPageParams: object | undefined;
  openPage: (pageId: SettingsPageId, params?: object) => void;
  /** As `openPage`, once the user agrees to leave unsaved changes. */
  openMenuPage: (pageId: SettingsPageId, params?: object) => void;
  /** Only subpages have a way back. */
  back: (() => void) | undefined;
  /** The way back of a page that has just saved. */
  forceBack: (() => void) | undefined;
  close: () => void;
  setExitConfirm: (exitConfirm: ExitConfirm | null) => void;
}

export const SettingsNavigationContext = createContext<SettingsNavigation | undefined>(undefined);

export function useSettingsNavigation(): SettingsNavigation {
  const navigation = useContext(SettingsNavigationContext);
  if (!navigation) throw new Error("A settings page is drawn in the settings window only");
  return navigation;
}
