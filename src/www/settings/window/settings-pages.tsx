import type { ComponentType } from "react";
import type { SettingsPageId } from "#www/settings/navigation/settings-page-ids.ts";
import { AccountPage } from "#www/settings/pages/account/account-page.tsx";
import { AppearancePage } from "#www/settings/pages/appearance/appearance-page.tsx";
import { ApplicationPage } from "#www/settings/pages/application/application-page.tsx";
import { ChatsPage } from "#www/settings/pages/chats/chats-page.tsx";
import { HelpPage } from "#www/settings/pages/help/help-page.tsx";
import { HotkeysPage } from "#www/settings/pages/help/hotkeys-page.tsx";
import { NotificationsPage } from "#www/settings/pages/notifications/notifications-page.tsx";
import { BlacklistPage } from "#www/settings/pages/privacy/blacklist-page.tsx";
import { PrivacyPage } from "#www/settings/pages/privacy/privacy-page.tsx";

/** Every page that exists. What is not listed here is offered nowhere. */
export const settingsPages: Partial<Record<SettingsPageId, ComponentType>> = {
  account: AccountPage,
  appearance: AppearancePage,
  notifications: NotificationsPage,
  privacy: PrivacyPage,
  blacklist: BlacklistPage,
  application: ApplicationPage,
  chats: ChatsPage,
  help: HelpPage,
  hotkeys: HotkeysPage,
};
