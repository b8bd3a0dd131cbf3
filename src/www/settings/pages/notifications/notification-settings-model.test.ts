/*
 * Checks how the settings model follows from the capabilities. Each case changes a few fields of
 * one base set and names only the part of the result that it is about.
 */
import { expect, test } from "vitest";
import { getNotificationSettingsModel, type NotificationCapabilities } from "./notification-settings-model.ts";

/**
 * In-app notifications are on and permitted, web push is not supported, and the sound is supported
 * but off. The cases below build on these values.
 */
const desktop: NotificationCapabilities = {
  hasCurrentUser: true,
  isAnonymous: false,
  isPintel: false,
  browserPushSettingsEnabled: false,
  pintelPushSupported: false,
  notificationAPISupported: true,
  inAppNotificationSupported: true,
  webPushNotificationSupported: false,
  pushSettingsUrl: "https://example.test",
  withNotificationSound: true,
  ownStatusWithDisabledNotifications: false,
  enableNotifications: true,
  enableWebPush: false,
  notificationDenied: false,
  enableNotificationText: true,
  enableNotificationSound: false,
};
const on = { checked: true, disabled: false };
const off = { checked: false, disabled: false };
/**
 * An option that cannot take effect shows as off even when its stored value is on, as the text
 * option is in the base set.
 */
const locked = { checked: false, disabled: true };

// Each case holds a name, the changed capabilities and the expected part of the model. In the
// refused case enableNotifications stays true, yet the switch shows off and can still be pressed.
test.each<[string, Partial<NotificationCapabilities>, object]>([
  ["all on", {}, { notificationSwitch: on, notificationOptions: { textSwitch: on, soundSwitch: off } }],
  [
    "options wait for notifications",
    { enableNotifications: false },
    { notificationSwitch: off, notificationOptions: { textSwitch: locked, soundSwitch: locked } },
  ],
  [
    "refused by the system",
    { notificationDenied: true },
    { notificationSwitch: off, notificationOptions: { textSwitch: locked, soundSwitch: locked } },
  ],
  [
    "silenced by the own status",
    { ownStatusWithDisabledNotifications: true },
    { notificationSwitch: { checked: true, disabled: true }, doNotDisturbInfo: expect.stringContaining("status") },
  ],
  [
    "web push alone",
    { inAppNotificationSupported: false, webPushNotificationSupported: true, enableWebPush: true },
    { webPushSwitch: on, notificationOptions: { textSwitch: on, soundSwitch: off } },
  ],
  ["an anonymous user of the operator's browser", { isAnonymous: true, isPintel: true }, { type: "hidden" }],
  ["no notifications at all", { notificationAPISupported: false }, { type: "hidden" }],
  [
    "the operator's browser has settings of its own",
    { isPintel: true, pintelPushSupported: true },
    { showLinkNotificationSettings: true, showSwitchNotificationSettings: false },
  ],
])("%s", (_, given, expected) => {
  // toMatchObject ignores fields that the expectation leaves out, so a case does not prove that
  // the other fields are absent.
  expect(getNotificationSettingsModel({ ...desktop, ...given })).toMatchObject(expected);
});
