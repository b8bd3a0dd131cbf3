/*
 * Describes the settings menu as data: sections in display order, with translation keys and icon
 * ids. `getSettingsMenu` keeps the items whose page the caller's predicate accepts and then drops
 * sections left empty, so no heading stands over nothing. If `HELP` were refused, for example, the
 * about section would vanish with it. Filtering builds new section objects and leaves the source
 * list unchanged.
 */
import { type SettingsPageId, SettingsSection } from "#www/settings/navigation/settings-page-ids.ts";
import type { IconId } from "#www/uikit/kit/icon/sprite-icon.tsx";

export interface SettingsMenuItem {
  id: SettingsSection;
  /**
   * A translation key, turned into text only when the menu is drawn.
   */
  labelKey: string;
  iconId: IconId;
}

export interface SettingsMenuSection {
  /**
   * Also the React key of the section in the menu, so it must differ between sections.
   */
  labelKey: string;
  items: readonly SettingsMenuItem[];
}

const allSections: readonly SettingsMenuSection[] = [
  {
    labelKey: "settings.menu_sections.general",
    items: [
      { id: SettingsSection.ACCOUNT, labelKey: "settings.menu.general.account", iconId: "profile-outline" },
      { id: SettingsSection.APPEARANCE, labelKey: "settings.menu.general.appearance", iconId: "brush-outline" },
      { id: SettingsSection.NOTIFICATIONS, labelKey: "common.notifications", iconId: "notification-outline" },
      { id: SettingsSection.PRIVACY, labelKey: "chat_settings.title_privacy", iconId: "shield-outline" },
      { id: SettingsSection.APPLICATION, labelKey: "settings.application.title", iconId: "pc-outline" },
    ],
  },
  {
    labelKey: "settings.menu_sections.chats",
    items: [{ id: SettingsSection.CHATS, labelKey: "settings.menu_sections.chats", iconId: "chat-outline-v2" }],
  },
  {
    labelKey: "settings.menu_sections.about",
    items: [{ id: SettingsSection.HELP, labelKey: "settings.menu.general.help", iconId: "faq-outline" }],
  },
];

/** The menu names only pages that can be opened. */
export const getSettingsMenu = (isOffered: (pageId: SettingsPageId) => boolean): SettingsMenuSection[] =>
  allSections
    .map(section => ({ ...section, items: section.items.filter(({ id }) => isOffered(id)) }))
    .filter(({ items }) => items.length > 0);
