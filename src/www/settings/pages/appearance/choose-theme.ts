import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getHostSettings } from "#www/foundations/settings/host-settings.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";
import type { AppThunk } from "#www/state/types.ts";

/** The main process colours its windows by the theme, also before a page of them is loaded. */
async function tellMainProcess(theme: string): Promise<void> {
  const hostSettings = getHostSettings();
  if (!hostSettings) return;
  const [flags] = await hostSettings.getKeys(["flags"]);
  await hostSettings.setKeys({ flags: { ...(flags as object | undefined), theme } });
}

export const chooseTheme =
  (theme: string): AppThunk =>
  dispatch => {
    void dispatch(updateLocalSettings({ theme }));
    tellMainProcess(theme).catch((error: unknown) => logAppError(error, { source: "settings", method: "chooseTheme" }));
  };
