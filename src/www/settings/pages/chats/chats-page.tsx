/*
 * Lets the user choose what the Enter key does in a chat. The menu offers two named actions, while
 * the setting behind them is the boolean sendByEnter, so the page translates in both directions.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isSendByEnter } from "#www/chats/selectors/local-settings-selectors.ts";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsSelectItem } from "#www/settings/controls/settings-select-item.tsx";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";

/**
 * Each key also ends a translation key. Only "send_message" is stored as true, so a third action
 * would not fit the boolean.
 */
const enterActions = ["send_message", "new_line"] as const;

export function ChatsPage() {
  const dispatch = useAppDispatch();
  const sendByEnter = useShallowSelector(isSendByEnter);
  return (
    <SettingsPageSection title={i18n("settings.menu_sections.chats")}>
      <SettingsRows>
        <SettingsSelectItem
          label={i18n("settings.chat.enter_action_title")}
          items={enterActions.map(key => ({ key, label: i18n(`settings.chat.enter_action_type.${key}`) }))}
          selectedKey={sendByEnter ? "send_message" : "new_line"}
          onChange={key => void dispatch(updateLocalSettings({ sendByEnter: key === "send_message" }))}
          uiLoggerScope="enter_action_menu"
        />
      </SettingsRows>
    </SettingsPageSection>
  );
}
