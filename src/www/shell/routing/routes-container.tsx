/*
 * Tries the built routes in order and draws the first whose pattern matches, inside view controls
 * and an error boundary that takes the whole path as its reset key.
 */
import { useEffect } from "react";
import { navigateHome } from "#www/chats/navigation/navigate.ts";
import { matchRoute } from "#www/foundations/navigation/match-route.ts";
import { isJoinOrLinkRoot, routeTable } from "#www/foundations/navigation/route-table.ts";
import { PartErrorBoundary } from "#www/shell/errors/part-error-boundary.tsx";
import { getBuiltRoutes } from "./routes.tsx";
import { RoutesViewControls } from "./routes-view-controls.tsx";
import { useNormalizedLocation } from "./use-normalized-location.ts";

/** The one screen that the address asks for; an unknown address leads home. */
export function RoutesContainer() {
  const { pathname, hash } = useNormalizedLocation();
  // These roots carry their value in the hash: with the hash "#abc" the path to match ends in
  // "/abc".
  const path = isJoinOrLinkRoot(pathname) ? `${pathname}/${hash.replace(/^#/, "")}` : pathname;
  for (const { pattern, render } of getBuiltRoutes()) {
    const params = matchRoute(pattern, path);
    if (params) {
      return (
        <RoutesViewControls pathname={pathname}>
          <PartErrorBoundary name="screen" resetKey={path}>
            {render(params)}
          </PartErrorBoundary>
        </RoutesViewControls>
      );
    }
  }
  // The home path is exempt, or a build without a home screen would keep redirecting to where it
  // already is.
  return path === routeTable.HOME_PATH ? null : <UnknownRoute />;
}

function UnknownRoute() {
  useEffect(() => navigateHome({ redirect: true }), []);
  return null;
}
