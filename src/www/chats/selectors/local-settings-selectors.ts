/*
 * Reads preferences from the localSettings slice. Many come back as stored; others are combined
 * with a device check, the notification permission or the Halvora UI flag, so a stored value can
 * be overruled. These outside inputs are not part of the state, so a change in one of them alone
 * does not change the store and shows only when a selector runs again.
 */
import { getNotificationPermission } from "#www/chats/notifications/notification-permission.ts";
import { isHalvoraUIEnabled } from "#www/foundations/flags/static-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { isTouchDevice } from "./device-kind.ts";

/**
 * On a touch device the setting counts only under the Halvora UI; an unset value comes out as
 * false.
 */
export const isSendByEnter = ({ localSettings }: RootState): boolean =>
  (!isTouchDevice() || isHalvoraUIEnabled()) && !!localSettings.sendByEnter;
export const isEditorToolbarVisible = ({ localSettings }: RootState) => localSettings.textEditorToolbarVisible;
export const isCompactChatList = ({ localSettings }: RootState) => localSettings.compactChatList;
/**
 * The setting can stay on while the permission is missing, so both are asked, and the permission
 * is read afresh at each call.
 */
export const areNotificationsEnabled = ({ localSettings }: RootState): boolean =>
  localSettings.enableNotifications && getNotificationPermission() === "granted";
export const isWebPushEnabled = ({ localSettings }: RootState) => localSettings.enableWebPush;
export const isNotificationSoundEnabled = ({ localSettings }: RootState) => localSettings.enableNotificationSound;
export const isNotificationTextEnabled = ({ localSettings }: RootState) => localSettings.enableNotificationText;
export const isShowMyVideo = ({ localSettings }: RootState) => localSettings.showMyVideo;
export const isHideParticipantsVideo = ({ localSettings }: RootState) => localSettings.hideParticipantsVideo;
export const getNoiseCancellationSetting = ({ localSettings }: RootState) => localSettings.noiseCancellation;
export const getVirtualBackgroundSetting = ({ localSettings }: RootState) => localSettings.virtualBackground;
export const getThemeSetting = ({ localSettings }: RootState) => localSettings.theme;

/**
 * Outside the Halvora UI a stored device is ignored, so undefined means either that or that none
 * was chosen.
 */
export const getAudioInputDeviceId = ({ localSettings }: RootState): string | undefined =>
  isHalvoraUIEnabled() ? localSettings.audioinput?.deviceId : undefined;
/**
 * Unlike the input, a missing choice becomes "default" here, which leaves undefined for the case
 * without the Halvora UI.
 */
export const getAudioOutputDeviceId = ({ localSettings }: RootState): string | undefined =>
  isHalvoraUIEnabled() ? (localSettings.audiooutput?.deviceId ?? "default") : undefined;

const defaultFloodWindowMs = 1000;
/**
 * Number.isInteger also turns away undefined and NaN: 20 and 1000 pass, while 19, 50.5 and 1001
 * fall back to 1000.
 */
const isFloodWindow = (ms: number) => Number.isInteger(ms) && ms >= 20 && ms <= defaultFloodWindowMs;

/**
 * Each call builds a new object, so a comparison by reference sees a change even when the settings
 * are the same.
 */
export function getMeetingDebugSettings({ localSettings }: RootState) {
  const { isPiPActive, isSharingZoomOverrideEnabled, isEmotionsForceEnabled, emotionFloodWindowMs } = localSettings;
  return {
    isPiPActive,
    isSharingZoomOverrideEnabled,
    isEmotionsForceEnabled,
    emotionFloodWindowMs: isFloodWindow(emotionFloodWindowMs) ? emotionFloodWindowMs : defaultFloodWindowMs,
  };
}
