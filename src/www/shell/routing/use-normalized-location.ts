/*
 * Joins the current history location with the route path derived from it, and uses layout effects
 * to close what should not outlive a change of place. The object returned to the screens is also
 * the key that sets off the first of these effects.
 */
import { useLayoutEffect, useMemo } from "react";
import { closeAsideIfOverlaying } from "#www/chats/commands/aside-layers.ts";
import { getRoutePath } from "#www/chats/navigation/current-location.ts";
import { onRouteReset } from "#www/chats/navigation/navigate.ts";
import type { Location } from "#www/foundations/navigation/app-history.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { useLocation } from "./use-location.ts";

const isRedirected = ({ state }: Location): boolean =>
  typeof state === "object" && state !== null && "redirected" in state && state.redirected === true;

/** The route as the screens read it; popups and covering side layers close when it changes. */
export function useNormalizedLocation(): Location {
  const location = useLocation();
  const dispatch = useAppDispatch();
  const pathname = getRoutePath(location);
  const redirected = isRedirected(location);
  // The memo keeps one object until the location or the path changes; a new object per render
  // would run the effect below after every render.
  const normalized = useMemo(() => ({ ...location, pathname }), [location, pathname]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every new place counts, also one with the same path
  useLayoutEffect(() => {
    dispatch(sharedActions.beforeHistoryChanged());
    // A redirected entry still announces the change above, but does not ask for the aside to
    // close.
    if (!redirected) dispatch(closeAsideIfOverlaying(window.innerWidth));
  }, [normalized, redirected, dispatch]);

  useLayoutEffect(() => {
    const closeCoveringLayers = () => void dispatch(closeAsideIfOverlaying(window.innerWidth));
    return onRouteReset.subscribe(closeCoveringLayers);
  }, [dispatch]);

  return normalized;
}
