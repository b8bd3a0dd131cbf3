import { useEffect, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getHostSettings } from "#www/foundations/settings/host-settings.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** Settings of the application itself, which the main process keeps as "enabled" or "disabled". */
export interface HostSwitches {
  autostart: boolean;
  autostartAsHidden: boolean;
  spellchecker: boolean;
}

const names = ["autostart", "autostartAsHidden", "spellchecker"] as const;
const toText = (isOn: boolean) => (isOn ? "enabled" : "disabled");

/** Nothing until the stored state is known. */
export function useHostSwitches() {
  const [switches, setSwitches] = useState<HostSwitches>();

  useEffect(() => {
    getHostSettings()
      ?.getKeys(names)
      .then(([autostart, autostartAsHidden, spellchecker]) =>
        setSwitches({
          autostart: autostart === "enabled",
          autostartAsHidden: autostartAsHidden === "enabled",
          spellchecker: spellchecker !== "disabled",
        }),
      )
      .catch((error: unknown) => toastService.showError(error, i18n("settings.something_went_wrong")));
  }, []);

  /** Shows the change at once, and takes it back when it could not be stored. */
  const change = async (changes: Partial<HostSwitches>): Promise<void> => {
    const before = switches;
    if (!before) return;
    setSwitches({ ...before, ...changes });
    try {
      await getHostSettings()?.setKeys(
        Object.fromEntries(Object.entries(changes).map(([name, isOn]) => [name, toText(isOn)])),
      );
    } catch (error) {
      const changed = Object.keys(changes) as (keyof HostSwitches)[];
      setSwitches(now => now && { ...now, ...Object.fromEntries(changed.map(name => [name, before[name]])) });
      toastService.showError(error, i18n("settings.something_went_wrong"));
    }
  };
  return { switches, change };
}
