/*
 * Carries out the changes made with the notification switches. Each action looks at whether web
 * push is on: if so, the change goes through the push handler, otherwise it goes to the local
 * settings. Turning something on asks for the system's permission first, and a refusal ends in a
 * notice to the user.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { requestNotificationPermission } from "#www/chats/notifications/notification-permission.ts";
import { areNotificationsEnabled, isWebPushEnabled } from "#www/chats/selectors/local-settings-selectors.ts";
import { productVariantKey } from "#www/foundations/i18n/product-variant-key.ts";
import { AnalyticsEvent } from "#www/foundations/telemetry/analytics-event.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import {
  type PushSettings,
  setPushNotificationsActionHandler,
} from "#www/state/optimistic/set-push-notifications-action-handler.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** The push subscription carries what notifications show, so with it the settings go one way. */
function applyPushSettings(settings: PushSettings): Promise<void> {
  return new Promise((resolve, reject) => {
    // Serves both as the handler's callback and as the catch of its promise. No error means
    // success; otherwise the user is told here and the promise rejects, so callers need not show a
    // notice again.
    const done = (error?: unknown) => {
      if (error === undefined) {
        resolve();
        return;
      }
      toastService.show(i18n("common.notification_error"));
      reject(error);
    };
    setPushNotificationsActionHandler.setPushNotifications(settings, done).catch(done);
  });
}

const showBlocked = () => toastService.show(i18n(productVariantKey("common.notification_blocked")));
const isGranted = async () => (await requestNotificationPermission()) === "granted";

export const setNotificationsEnabled =
  (enabled: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (enabled && areNotificationsEnabled(getState())) return;
    if (enabled) {
      // The stored value is the answer to the permission request and not the wish of the user, so
      // a refusal stores false.
      const granted = await isGranted();
      await dispatch(updateLocalSettings({ enableNotifications: granted }));
      // Read again after the update, so that an active push subscription follows: it is confirmed
      // when permission was granted and ended together with notifications when it was not.
      if (isWebPushEnabled(getState())) {
        await applyPushSettings(
          granted ? { enableWebPush: true } : { enableWebPush: false, enableNotifications: false },
        );
      }
      if (!granted) showBlocked();
      return;
    }
    tallyxCounter.reachGoal(AnalyticsEvent.NOTIFICATION_OFF);
    if (isWebPushEnabled(getState())) await applyPushSettings({ enableWebPush: false, enableNotifications: false });
    else await dispatch(updateLocalSettings({ enableNotifications: false }));
  };

export const setWebPushEnabled =
  (checked: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (isWebPushEnabled(getState()) === checked) return;
    if (!checked) {
      await applyPushSettings({ enableWebPush: false });
      return;
    }
    const granted = await isGranted();
    // Notifications are settled before push, because the settings model shows push as off while
    // in-app notifications are supported but off. With a refusal this call turns them off without
    // a notice, so showBlocked below gives the only one.
    await dispatch(setNotificationsEnabled(granted));
    if (granted) await applyPushSettings({ enableWebPush: true });
    else showBlocked();
  };

/**
 * With push on, the option is sent along with enableWebPush: true, so the request states that push
 * stays on. With push off, it is a plain change of the local settings.
 */
const setNotificationOption =
  (settings: PushSettings): AppThunk<Promise<void>> =>
  (dispatch, getState) =>
    isWebPushEnabled(getState())
      ? applyPushSettings({ enableWebPush: true, ...settings })
      : dispatch(updateLocalSettings(settings));

export const setNotificationTextEnabled = (enableNotificationText: boolean) =>
  setNotificationOption({ enableNotificationText });
export const setNotificationSoundEnabled = (enableNotificationSound: boolean) =>
  setNotificationOption({ enableNotificationSound });
