/*
 * Shows the help page of the settings, whose one row opens the hotkeys subpage through the
 * settings navigation.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsLinkItem } from "#www/settings/controls/settings-link-item.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsSubpage } from "#www/settings/navigation/settings-page-ids.ts";
import { useSettingsNavigation } from "#www/settings/window/settings-navigation-context.ts";

export function HelpPage() {
  // The navigation comes from a context of the settings window, so the page has to be rendered
  // inside that window.
  const { openPage } = useSettingsNavigation();
  return (
    <UiLoggerScope name="help_page">
      <SettingsPageSection title={i18n("settings.menu.general.help")}>
        <SettingsRows>
          <SettingsLinkItem
            label={i18n("hotkeys.title")}
            onPress={() => openPage(SettingsSubpage.HOTKEYS)}
            uiLoggerScope="btn_open_hotkeys"
          />
        </SettingsRows>
      </SettingsPageSection>
    </UiLoggerScope>
  );
}
