/*
 * Lists keyboard shortcuts by group, each with its label and its keys. The groups are worked out
 * once from the hotkey table when the module loads, and rendering only translates the labels and
 * formats the keys.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsNavigationTitle } from "#www/settings/controls/settings-navigation-title.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { Shortcut } from "#www/uikit/design/shortcut/shortcut.tsx";
import { hotkeyLabelParts } from "#www/uikit/services/hotkeys/hotkey-labels.ts";
import { type HotkeyDefinition, HotkeyGroup, hotkeyTable } from "#www/uikit/services/hotkeys/hotkey-table.ts";

const hotkeys: readonly HotkeyDefinition[] = Object.values(hotkeyTable);

/**
 * A hotkey is listed when it belongs to the group, is not disabled and has a text key. Groups left
 * empty are dropped before rendering, so the section without a title is the first one that has
 * hotkeys, not necessarily the global one. The text key is also the React key of a row, so it
 * should not repeat within a group.
 */
const groups = [
  { id: HotkeyGroup.GLOBAL, titleKey: "hotkeys.header.global" },
  { id: HotkeyGroup.QUICK_ACCESS_PANEL, titleKey: "hotkeys.header.quick_access_pannel" },
]
  .map(group => ({
    ...group,
    hotkeys: hotkeys.filter(({ groupId, disabled, textI18nKey }) => groupId === group.id && !disabled && textI18nKey),
  }))
  .filter(group => group.hotkeys.length > 0);

/** The keys that are worth learning. */
export const HotkeysPage = () => (
  <UiLoggerScope name="hotkeys_page">
    <SettingsNavigationTitle title={i18n("hotkeys.title")} />
    {groups.map(({ id, titleKey, hotkeys: shown }, index) => (
      <SettingsPageSection key={id} title={index > 0 ? i18n(titleKey) : undefined}>
        <SettingsRows>
          {shown.map(({ textI18nKey = "", descriptor }) => (
            <SettingsRow key={textI18nKey} label={i18n(textI18nKey)}>
              <Shortcut keys={hotkeyLabelParts(descriptor)} />
            </SettingsRow>
          ))}
        </SettingsRows>
      </SettingsPageSection>
    ))}
  </UiLoggerScope>
);
