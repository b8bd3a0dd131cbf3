/*
 * Gathers the flag, platform, window width and route for computeShellLayout. Callers must be ready
 * for undefined, which is the answer whenever the home hub is off.
 */
import { normalizeRoutePath } from "#www/chats/navigation/route-paths.ts";
import { isHomeHubEnabled } from "#www/foundations/flags/static-flags.ts";
import { isMeetingJoinPath, routeTable } from "#www/foundations/navigation/route-table.ts";
import { platform } from "#www/foundations/platform/platform.ts";
import { useIsDesktopWidth } from "#www/uikit/services/layout/window-size.ts";
import { computeShellLayout, type ShellLayout } from "./shell-layout.ts";

/** How the columns stand with the home hub; the classic window has no such record. */
export function useShellLayout(pathname: string): ShellLayout | undefined {
  // Called ahead of the flag check, because a hook may not stand behind an early return.
  const isDesktopLayout = useIsDesktopWidth();
  if (!isHomeHubEnabled()) return undefined;
  return computeShellLayout({
    surface: platform.isTouch ? "mobile" : "desktop",
    isDesktopLayout,
    path: normalizeRoutePath(pathname),
    hasActiveMeeting: false,
    isMeetingPath: pathname === routeTable.MEETING_PATH || isMeetingJoinPath(pathname),
  });
}
