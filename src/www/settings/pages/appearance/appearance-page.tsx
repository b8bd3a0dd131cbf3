/*
 * Lets the user choose the theme, the density of the chat list and the font scale. Each control
 * shows a value from the local settings in the store and dispatches a change, so nothing is held
 * in component state. The theme goes through chooseTheme, since the main process has to hear of it
 * too, while the other two only update the local settings. Static flags decide whether the theme
 * and the font scale are offered.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getThemeSetting, isCompactChatList } from "#www/chats/selectors/local-settings-selectors.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { formatPercent } from "#www/settings/controls/format-percent.ts";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsSelectItem } from "#www/settings/controls/settings-select-item.tsx";
import { SettingsSwitchItem } from "#www/settings/controls/settings-switch-item.tsx";
import { useAppDispatch, useBoundAction, useShallowSelector } from "#www/state/store-hooks.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";
import { TileGroup } from "#www/uikit/design/tile-group/tile-group.tsx";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { useIsDesktopWidth } from "#www/uikit/services/layout/window-size.ts";
import { chooseTheme } from "./choose-theme.ts";

/**
 * The value is what gets stored and also the last part of the label's translation key, so a new
 * theme needs a matching translation. The tiles appear in this order.
 */
const themes: readonly [value: string, iconId: IconId][] = [
  ["auto", "laptop-outline"],
  ["light", "sun-outline"],
  ["dark", "moon-outline"],
];
/**
 * The select works with string keys, so a factor goes out through String and comes back through
 * Number: 1.25 becomes "1.25" and is stored as 1.25 again. A stored factor that is not in this
 * list matches no item.
 */
const fontScaleFactors = [0.8, 0.9, 1, 1.1, 1.25, 1.5];

function ThemeSection() {
  // With no stored theme the "auto" tile is the selected one.
  const theme = useShallowSelector(getThemeSetting) ?? "auto";
  const choose = useBoundAction(chooseTheme);
  const title = i18n("settings.interface.settings_theme");
  // On a narrow window the section takes the general appearance title and the theme title moves to
  // the subtitle. The tile group keeps the theme title as its accessible name in both cases.
  const isDesktop = useIsDesktopWidth();
  return (
    <SettingsPageSection
      title={isDesktop ? title : i18n("settings.menu.general.appearance")}
      subtitle={isDesktop ? undefined : title}
    >
      <TileGroup
        items={themes.map(([value, iconId]) => ({
          value,
          label: i18n(`settings.halvora_appearance.theme.${value}`),
          icon: <SpriteIcon id={iconId} size="md" />,
        }))}
        value={theme}
        onSelect={choose}
        isStretch
        isOneLine
        aria-label={title}
      />
    </SettingsPageSection>
  );
}

function ChatListSection() {
  const dispatch = useAppDispatch();
  const isCompact = useShallowSelector(isCompactChatList);
  const fontScaleFactor = useShallowSelector(state => state.localSettings.fontScaleFactor);
  return (
    <SettingsPageSection title={i18n("settings.halvora_appearance.chat_list_title")}>
      <SettingsRows>
        <SettingsSwitchItem
          label={i18n("settings.compact_chat_list")}
          name="compactChatList"
          checked={isCompact}
          onChange={compactChatList => void dispatch(updateLocalSettings({ compactChatList }))}
          uiLoggerScope="compact_chat_list_switch"
        />
        {getStaticFlag("enableFontScale") && (
          <SettingsSelectItem
            label={i18n("settings.halvora_appearance.font_scale")}
            items={fontScaleFactors.map(factor => ({ key: String(factor), label: formatPercent(factor) }))}
            selectedKey={String(fontScaleFactor)}
            onChange={key => void dispatch(updateLocalSettings({ fontScaleFactor: Number(key) }))}
            uiLoggerScope="font_scale_menu"
          />
        )}
      </SettingsRows>
    </SettingsPageSection>
  );
}

export const AppearancePage = () => (
  <UiLoggerScope name="appearance_page">
    {getStaticFlag("canChangeTheme") && <ThemeSection />}
    <ChatListSection />
  </UiLoggerScope>
);
