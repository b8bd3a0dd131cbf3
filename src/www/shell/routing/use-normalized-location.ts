import { useLayoutEffect, useMemo } from "react";
import { normalizeRoutePath } from "#www/chats/navigation/route-paths.ts";
import type { Location } from "#www/foundations/navigation/app-history.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { useLocation } from "./use-location.ts";

/** The route as the screens read it; popups close when it changes. */
export function useNormalizedLocation(): Location {
  const location = useLocation();
  const dispatch = useAppDispatch();
  const pathname = normalizeRoutePath(location.pathname);
  const normalized = useMemo(() => ({ ...location, pathname }), [location, pathname]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every new place counts, also one with the same path
  useLayoutEffect(() => {
    dispatch(sharedActions.beforeHistoryChanged());
  }, [normalized, dispatch]);

  return normalized;
}
