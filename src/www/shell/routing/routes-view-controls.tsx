/*
 * Provides screens with a back action that depends on where the user came from. The last list
 * visited is kept in a ref, so noting it causes no render, and back reads it at the moment of the
 * click. The other controls are fixed or passed on from the outer context.
 */
import { type ReactNode, useEffect, useMemo, useRef } from "react";
import { getListPath, navigateToPath } from "#www/chats/navigation/navigate.ts";
import { routeTable } from "#www/foundations/navigation/route-table.ts";
import { useViewControls, ViewControlsProvider } from "#www/uikit/contexts/view-controls.tsx";

/** "Back" of a screen leads to the list from which it was opened. */
export function RoutesViewControls({ pathname, children }: { pathname: string; children: ReactNode }) {
  const { hideClose, embedButton, newHeader } = useViewControls();
  const lastListPath = useRef<string>(getListPath());

  useEffect(() => {
    if (pathname === getListPath() || pathname === routeTable.THREADS_PATH) lastListPath.current = pathname;
  }, [pathname]);

  const controls = useMemo(() => {
    // From a list, back goes to the current list path; from another screen, to the list noted
    // last.
    const isList = pathname === routeTable.HOME_PATH || pathname === routeTable.THREADS_PATH;
    return {
      canBack: true,
      canClose: false,
      back: () => navigateToPath(isList ? getListPath() : lastListPath.current),
      close: () => {},
      hideClose,
      embedButton,
      newHeader,
      isViewActive: true,
    };
  }, [pathname, hideClose, embedButton, newHeader]);
  return <ViewControlsProvider {...controls}>{children}</ViewControlsProvider>;
}
