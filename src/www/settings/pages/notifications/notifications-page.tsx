/*
 * Draws the notifications page from the settings model. Capabilities are selected from the store,
 * turned into a model, and the model decides between an empty section, a link to the push settings
 * and a set of switches. A switch dispatches its action, and its new position comes back through
 * the store and the model.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { SettingsSwitchItem } from "#www/settings/controls/settings-switch-item.tsx";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { LoggedLink } from "#www/uikit/kit/link/logged-link.tsx";
import { getNotificationCapabilities } from "./get-notification-capabilities.ts";
import {
  setNotificationSoundEnabled,
  setNotificationsEnabled,
  setNotificationTextEnabled,
  setWebPushEnabled,
} from "./notification-actions.ts";
import {
  type AvailableNotificationSettings,
  getNotificationSettingsModel,
  type SettingsSwitchState,
} from "./notification-settings-model.ts";

/**
 * What sets one notification row apart from another; the shared wiring is in the component below.
 */
interface NotificationSwitchProps {
  /**
   * Undefined means that the setting does not exist on this platform, and the row is then left
   * out.
   */
  state: SettingsSwitchState | undefined;
  name: string;
  labelKey: string;
  uiLoggerScope: string;
  /**
   * The action resolves or rejects when its work is done, which lets the switch catch a failure.
   */
  action: (checked: boolean) => AppThunk<Promise<void>>;
}

/**
 * Spreads checked and disabled from the model into the switch and keeps no position of its own.
 */
function NotificationSwitch({ state, name, labelKey, uiLoggerScope, action }: NotificationSwitchProps) {
  const dispatch = useAppDispatch();
  // Checked after the hook, so that a row which comes or goes does not change the order of hooks.
  if (!state) return null;
  return (
    <SettingsSwitchItem
      {...state}
      name={name}
      label={i18n(labelKey)}
      uiLoggerScope={uiLoggerScope}
      // The action has told the user of its failure, and put the switch back.
      onChange={checked => void dispatch(action(checked)).catch(() => {})}
    />
  );
}

/**
 * Takes the whole model, as the callers spread it, but uses only the options. The sound row is
 * missing when the platform has no notification sound, since its state is then undefined.
 */
function NotificationOptions({ notificationOptions }: AvailableNotificationSettings) {
  return (
    <>
      <NotificationSwitch
        state={notificationOptions?.textSwitch}
        name="enableNotificationText"
        labelKey="settings.notifications.notifications_text_toggle"
        uiLoggerScope="enable_notification_text_switch"
        action={setNotificationTextEnabled}
      />
      <NotificationSwitch
        state={notificationOptions?.soundSwitch}
        name="enableNotificationSound"
        labelKey="settings.notifications.notifications_sound_toggle"
        uiLoggerScope="enable_notification_sound_switch"
        action={setNotificationSoundEnabled}
      />
    </>
  );
}

/** The options stand once, under the first switch that shows. */
const NotificationSwitches = (model: AvailableNotificationSettings) => (
  <>
    <NotificationSwitch
      state={model.notificationSwitch}
      name="enableNotifications"
      labelKey="settings.notifications.notifications_toggle"
      uiLoggerScope="enable_notifications_switch"
      action={setNotificationsEnabled}
    />
    {model.notificationSwitch && <NotificationOptions {...model} />}
    <NotificationSwitch
      state={model.webPushSwitch}
      name="enableWebPush"
      labelKey="settings.notifications.web_push_toggle"
      uiLoggerScope="enable_web_push_switch"
      action={setWebPushEnabled}
    />
    {!model.notificationSwitch && <NotificationOptions {...model} />}
  </>
);

/**
 * Rows come in a fixed order: the notice about the own status, then the link or the switches.
 * While that status silences notifications the link loses its address as well as being marked
 * disabled, so it leads nowhere.
 */
export function NotificationsPage() {
  // The selector builds a new object on each call, but its fields are plain values, which suits a
  // shallow comparison. The permission in it is read outside the store state, so a change of it
  // shows only once the selector runs again.
  const model = getNotificationSettingsModel(useShallowSelector(getNotificationCapabilities));
  // Only the heading is shown, with no rows. The check also narrows the type, so the code below
  // can use the fields of an available model.
  if (model.type === "hidden") {
    return <SettingsPageSection title={i18n("settings.notifications.unsupported_browser_title")} />;
  }
  return (
    <UiLoggerScope name="notifications_page">
      <SettingsPageSection title={i18n("common.notifications")}>
        <SettingsRows>
          {model.doNotDisturbInfo && <SettingsRow label={model.doNotDisturbInfo} />}
          {model.showLinkNotificationSettings && (
            <SettingsRow
              disabled={model.disableNotificationSettingsLink}
              label={
                <LoggedLink
                  href={model.disableNotificationSettingsLink ? undefined : model.pushSettingsUrl}
                  target="_blank"
                >
                  {i18n("settings.zorlem_push_settings")}
                </LoggedLink>
              }
            />
          )}
          {model.showSwitchNotificationSettings && <NotificationSwitches {...model} />}
        </SettingsRows>
      </SettingsPageSection>
    </UiLoggerScope>
  );
}
