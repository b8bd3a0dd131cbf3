import { isHomeHubEnabled } from "#www/foundations/flags/static-flags.ts";
import { breakpoints } from "./breakpoints.ts";
import { useMinWindowWidth } from "./window-size.ts";

/** Too narrow for folders and side layers beside the chat. */
export const useIsCompactLayout = (): boolean =>
  !useMinWindowWidth(isHomeHubEnabled() ? breakpoints.wide : breakpoints.desktop);
