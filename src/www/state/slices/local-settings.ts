/*
 * Keeps the settings of this client as one flat record. Changes arrive as partial records and are
 * laid over the current ones. The defaults serve twice: as the initial state and as the list of
 * names that pickLocalSettings lets through. The reducer doesn't filter by itself, so settings
 * from outside have to pass pickLocalSettings before they reach update.
 */
import {
  CameraFacingMode,
  NoiseCancellationType,
  VirtualBackgroundType,
} from "#www/foundations/media/media-settings.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface MediaDeviceChoice {
  deviceId: string;
  label?: string;
  groupId?: string;
}

/**
 * A new setting also needs an entry in defaultLocalSettings, even if its value is undefined, or
 * pickLocalSettings drops it.
 */
export interface LocalSettingsState {
  videoinput: MediaDeviceChoice | undefined;
  audioinput: MediaDeviceChoice | undefined;
  audiooutput: MediaDeviceChoice | undefined;
  ringingoutput: MediaDeviceChoice | undefined;
  noiseCancellation: NoiseCancellationType;
  videoFacingMode: CameraFacingMode;
  virtualBackground: VirtualBackgroundType;
  sendByEnter: boolean;
  compactChatList: boolean;
  /**
   * A number, unlike the other switches around it, and it starts at 0.
   */
  enableBrowserPush: number;
  enableWebPush: boolean;
  enableNotifications: boolean;
  enableNotificationSound: boolean;
  enableNotificationText: boolean;
  webPushVersion: number;
  notificationPopupShown: boolean;
  muteNotificationSound: boolean;
  recommendedChats: boolean;
  recommendedContacts: boolean;
  trackoSidebar: boolean;
  theme: string | undefined;
  fontScaleFactor: number;
  orgId: number;
  textEditorToolbarVisible: boolean;
  migrated: boolean;
  disableCameraInGroupCalls: boolean;
  disableMicInGroupCalls: boolean;
  foldersView: "vertical" | "horizontal";
  /**
   * update replaces the array as a whole, so adding an id means passing the full new list.
   */
  guestOnboardedOrgIds: number[];
  profileViewConfirmed: boolean;
  openInAppDeeplinksEnabled: boolean;
  openDeeplinksInHalvoraApp: boolean;
  showMyVideo: boolean;
  hideParticipantsVideo: boolean;
  isPiPActive: boolean;
  isSharingZoomOverrideEnabled: boolean;
  isEmotionsForceEnabled: boolean;
  /**
   * In milliseconds; the default of 1000 is one second.
   */
  emotionFloodWindowMs: number;
  dynamicReactions: boolean;
}

/**
 * Devices and theme are listed although undefined, because the filter asks whether the key exists
 * and not whether it has a value.
 */
export const defaultLocalSettings: LocalSettingsState = {
  videoinput: undefined,
  audioinput: undefined,
  audiooutput: undefined,
  ringingoutput: undefined,
  noiseCancellation: NoiseCancellationType.DISABLED,
  videoFacingMode: CameraFacingMode.USER,
  virtualBackground: VirtualBackgroundType.NONE,
  sendByEnter: true,
  compactChatList: false,
  enableBrowserPush: 0,
  enableWebPush: false,
  enableNotifications: false,
  enableNotificationSound: false,
  enableNotificationText: false,
  webPushVersion: 0,
  notificationPopupShown: false,
  muteNotificationSound: false,
  recommendedChats: true,
  recommendedContacts: true,
  trackoSidebar: true,
  theme: undefined,
  fontScaleFactor: 1,
  orgId: defaultOrgId,
  textEditorToolbarVisible: false,
  migrated: false,
  disableCameraInGroupCalls: false,
  disableMicInGroupCalls: false,
  foldersView: "vertical",
  guestOnboardedOrgIds: [],
  profileViewConfirmed: false,
  openInAppDeeplinksEnabled: false,
  openDeeplinksInHalvoraApp: false,
  showMyVideo: true,
  hideParticipantsVideo: false,
  isPiPActive: false,
  isSharingZoomOverrideEnabled: false,
  isEmotionsForceEnabled: false,
  emotionFloodWindowMs: 1000,
  dynamicReactions: true,
};

/** Drops what the settings of another version or another client left behind. */
export function pickLocalSettings(settings: object): Partial<LocalSettingsState> {
  // Only names are compared, values pass as they are: a theme next to an unknown key comes out as
  // the theme alone. Object.hasOwn also keeps out names that plain objects inherit, such as
  // toString.
  return Object.fromEntries(Object.entries(settings).filter(([key]) => Object.hasOwn(defaultLocalSettings, key)));
}

const localSettings = createActionNamespace("localSettings");

export const localSettingsActions = {
  update: localSettings.createAction("update", (settings: Partial<LocalSettingsState>) => ({ settings })),
};

/**
 * A key that is left out keeps its value, while a key given as undefined overwrites it; this is
 * how a chosen device is cleared.
 */
export const localSettingsReducer = createSliceReducer<LocalSettingsState>(defaultLocalSettings).add(
  localSettingsActions.update,
  (state, { settings }) => ({ ...state, ...settings }),
);
