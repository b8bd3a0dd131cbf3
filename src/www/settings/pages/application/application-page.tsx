/*
 * Shows switches for settings that the host application keeps, not the store. The useHostSwitches
 * hook reads them once and hands back their state with a function that changes them; each switch
 * passes just the fields it alters. The spellchecker row depends on an experiment read from the
 * store.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isDesktopSpellcheckerEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { getOsName } from "#www/foundations/platform/platform.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsSwitchItem } from "#www/settings/controls/settings-switch-item.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { useHostSwitches } from "./use-host-switches.ts";

/**
 * Turning autostart off also turns autostartAsHidden off, as its row disappears together with
 * autostart and the user could no longer reach it. Turning autostart on sends only autostart and
 * leaves the other value alone. The row for a hidden start is left out on Linux.
 */
export function ApplicationPage() {
  const { switches, change } = useHostSwitches();
  const hasSpellchecker = useShallowSelector(isDesktopSpellcheckerEnabled);
  // The state is undefined until the read succeeds, and stays so without host settings. Drawing
  // nothing avoids showing positions that are not known.
  if (!switches) return null;
  return (
    <UiLoggerScope name="application_page">
      <SettingsPageSection title={i18n("settings.application.title")}>
        <SettingsRows>
          <SettingsSwitchItem
            label={i18n("settings.autostart_app")}
            name="autostart"
            checked={switches.autostart}
            onChange={autostart => void change(autostart ? { autostart } : { autostart, autostartAsHidden: false })}
            uiLoggerScope="autostart_switch"
          />
          {switches.autostart && getOsName() !== "Linux" && (
            <SettingsSwitchItem
              label={i18n("settings.autostart_app_as_hidden")}
              name="autostartAsHidden"
              checked={switches.autostartAsHidden}
              onChange={autostartAsHidden => void change({ autostartAsHidden })}
              uiLoggerScope="autostart_as_hidden_switch"
            />
          )}
          {hasSpellchecker && (
            <SettingsSwitchItem
              label={i18n("settings.enableSpellcheck")}
              name="spellchecker"
              checked={switches.spellchecker}
              onChange={spellchecker => void change({ spellchecker })}
              uiLoggerScope="spellchecker_switch"
            />
          )}
        </SettingsRows>
      </SettingsPageSection>
    </UiLoggerScope>
  );
}
