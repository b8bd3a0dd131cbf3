import { StatusNotificationMode } from "#www/chats/model/user-record.ts";
import { getNotificationPermission } from "#www/chats/notifications/notification-permission.ts";
import {
  areNotificationsEnabled,
  isNotificationSoundEnabled,
  isNotificationTextEnabled,
  isWebPushEnabled,
} from "#www/chats/selectors/local-settings-selectors.ts";
import { getCurrentUser, isCurrentUserAnonymous } from "#www/chats/selectors/user-selectors.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { hasNotificationApi, isNivoPushAvailable } from "#www/foundations/platform/host-environment.ts";
import type { RootState } from "#www/state/types.ts";
import type { NotificationCapabilities } from "./notification-settings-model.ts";

/** What the platform, the account and the user's own choices allow. */
export const getNotificationCapabilities = (state: RootState): NotificationCapabilities => ({
  hasCurrentUser: getCurrentUser(state) !== undefined,
  isAnonymous: isCurrentUserAnonymous(state),
  isPintel: false,
  browserPushSettingsEnabled: state.localSettings.enableBrowserPush > 0,
  pintelPushSupported: isNivoPushAvailable(),
  notificationAPISupported: hasNotificationApi,
  inAppNotificationSupported: true,
  webPushNotificationSupported: Boolean(getStaticFlag("webpush")) && "PushManager" in globalThis,
  pushSettingsUrl: appConfig.get("pushSettingsUrl"),
  withNotificationSound: getGlobalParam("isNotificationSoundSupported", false),
  ownStatusWithDisabledNotifications:
    state.userStatuses.get(state.authId)?.notificationMode === StatusNotificationMode.DISABLED,
  enableNotifications: areNotificationsEnabled(state),
  enableWebPush: isWebPushEnabled(state),
  notificationDenied: getNotificationPermission() !== "granted",
  enableNotificationText: isNotificationTextEnabled(state),
  enableNotificationSound: isNotificationSoundEnabled(state),
});
