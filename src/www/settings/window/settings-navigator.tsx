/*
 * Keeps the current settings page in a reducer and offers it through context, together with the
 * ways to move. `openPage` and `forceBack` act at once, while `openMenuPage` and `back` first pass
 * through the exit question kept in `leave-confirmation.ts`.
 */
import { type ReactNode, useEffect, useMemo, useReducer } from "react";
import { isSettingsSection, type SettingsPageId } from "#www/settings/navigation/settings-page-ids.ts";
import { leaveAfterConfirmation, setExitConfirm } from "./leave-confirmation.ts";
import { type SettingsNavigation, SettingsNavigationContext } from "./settings-navigation-context.ts";
import { settingsNavigatorReducer } from "./settings-navigator-reducer.ts";

interface SettingsNavigatorProps {
  /**
   * Read on the first render only; a later change has no effect unless the component is remounted,
   * for instance by a new `key`.
   */
  initialPageId: SettingsPageId;
  initialPageParams?: object | undefined;
  onClose: () => void;
  children: ReactNode;
}

export function SettingsNavigator({ initialPageId, initialPageParams, onClose, children }: SettingsNavigatorProps) {
  const [{ currentPageId, params }, dispatch] = useReducer(settingsNavigatorReducer, {
    currentPageId: initialPageId,
    params: initialPageParams,
    nestedPageHistory: [],
  });
  // The question lives in a module variable that outlives this component. Without the cleanup it
  // could still be asked for a page that is gone.
  useEffect(() => () => setExitConfirm(null), []);

  const navigation = useMemo<SettingsNavigation>(() => {
    const openPage = (pageId: SettingsPageId, pageParams?: object) =>
      dispatch({ type: "openPage", pageId, params: pageParams });
    const forceBack = isSettingsSection(currentPageId) ? undefined : () => dispatch({ type: "back" });
    return {
      currentPageId,
      currentPageParams: params,
      openPage,
      openMenuPage: (pageId, pageParams) => leaveAfterConfirmation(() => openPage(pageId, pageParams)),
      back: forceBack && (() => leaveAfterConfirmation(forceBack)),
      forceBack,
      // The dialog itself asks before it closes.
      close: onClose,
      setExitConfirm,
    };
  }, [currentPageId, params, onClose]);
  return <SettingsNavigationContext value={navigation}>{children}</SettingsNavigationContext>;
}
