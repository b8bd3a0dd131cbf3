/*
 * Turns a flat set of facts about the platform, the account and the stored choices into what the
 * notifications page shows. The result is either hidden, or a link or switches together with the
 * state of each switch. It reads no store, so apart from the translated text the result depends on
 * its argument alone.
 */
import { i18n } from "#shared/i18n/i18n.ts";

export interface NotificationCapabilities {
  hasCurrentUser: boolean;
  isAnonymous: boolean;
  /** Inside the operator's own browser, which has push settings of its own. */
  isPintel: boolean;
  browserPushSettingsEnabled: boolean;
  pintelPushSupported: boolean;
  notificationAPISupported: boolean;
  inAppNotificationSupported: boolean;
  webPushNotificationSupported: boolean;
  pushSettingsUrl: string;
  withNotificationSound: boolean;
  ownStatusWithDisabledNotifications: boolean;
  enableNotifications: boolean;
  enableWebPush: boolean;
  notificationDenied: boolean;
  enableNotificationText: boolean;
  enableNotificationSound: boolean;
}

export interface SettingsSwitchState {
  checked: boolean;
  disabled: boolean;
}

export interface AvailableNotificationSettings {
  type: "available";
  /** A link to the browser's push settings stands in place of the switches. */
  showLinkNotificationSettings: boolean;
  showSwitchNotificationSettings: boolean;
  pushSettingsUrl: string;
  /**
   * The switches are missing when the platform does not support their kind of notification, which
   * differs from being present but disabled.
   */
  notificationSwitch?: SettingsSwitchState;
  webPushSwitch?: SettingsSwitchState;
  notificationOptions?: { textSwitch: SettingsSwitchState; soundSwitch?: SettingsSwitchState };
  disableNotificationSettingsLink: boolean;
  doNotDisturbInfo?: string;
}

export type NotificationSettingsModel = { type: "hidden" } | AvailableNotificationSettings;

export function getNotificationSettingsModel(c: NotificationCapabilities): NotificationSettingsModel {
  const { inAppNotificationSupported: inApp, webPushNotificationSupported: webPush } = c;
  const isLink = !c.isAnonymous && (c.isPintel || c.browserPushSettingsEnabled) && c.pintelPushSupported;
  // The link wins over the switches, so an available model has exactly one of the two flags set.
  const hasSwitches = !isLink && c.notificationAPISupported && (inApp || webPush);
  if (!c.hasCurrentUser || (c.isAnonymous && c.isPintel) || (!isLink && !hasSwitches)) return { type: "hidden" };

  const isSilenced = c.ownStatusWithDisabledNotifications;
  const isNotifying = !c.notificationDenied && c.enableNotifications;
  // Where in-app notifications are supported, push counts only while they are on. With
  // enableWebPush true and enableNotifications false the push switch shows off and disabled,
  // though the stored choice is still true. Without in-app support push stands on its own.
  const isPushing = !c.notificationDenied && (!inApp || isNotifying) && c.enableWebPush;
  const hasOptions = (inApp && isNotifying) || (webPush && isPushing);
  // With text enabled but notifications off this gives checked false and disabled true. When the
  // own status silences notifications it gives checked true and disabled true, so the choice stays
  // visible but cannot be changed.
  const toOption = (isOn: boolean) => ({ checked: hasOptions && isOn, disabled: !hasOptions || isSilenced });
  return {
    type: "available",
    showLinkNotificationSettings: isLink,
    showSwitchNotificationSettings: hasSwitches,
    pushSettingsUrl: c.pushSettingsUrl,
    disableNotificationSettingsLink: isSilenced,
    ...(isSilenced && { doNotDisturbInfo: i18n("user_statuses.settings_disabled_notifications") }),
    ...(inApp && { notificationSwitch: { checked: isNotifying, disabled: isSilenced } }),
    ...(webPush && { webPushSwitch: { checked: isPushing, disabled: (inApp && !isNotifying) || isSilenced } }),
    ...((inApp || webPush) && {
      notificationOptions: {
        textSwitch: toOption(c.enableNotificationText),
        ...(c.withNotificationSound && { soundSwitch: toOption(c.enableNotificationSound) }),
      },
    }),
  };
}
