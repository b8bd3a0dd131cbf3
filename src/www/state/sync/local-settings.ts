/*
 * Keeps the local settings of a user in the store and, as one record for each user, in local
 * storage. `restoreLook` needs only the stored id of the last user and can run before anybody is
 * known. `loadLocalSettings` then reads the record of the user who signed in, brings it up to
 * date, writes it back and makes that user the last one. Later changes go to the store first, and
 * the resulting settings are written as a whole; without an `authId` they stay in the store only.
 */
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import type { NoiseCancellationType, VirtualBackgroundType } from "#www/foundations/media/media-settings.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import { userSettingsStorageKey, userStorageKey } from "#www/foundations/storage/user-storage-key.ts";
import { currentOrgIdActions } from "#www/state/slices/current-org-id.ts";
import {
  defaultLocalSettings,
  type LocalSettingsState,
  localSettingsActions,
  type MediaDeviceChoice,
  pickLocalSettings,
} from "#www/state/slices/local-settings.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";

type Settings = Partial<LocalSettingsState>;
type MediaDeviceKind = "videoinput" | "audioinput" | "audiooutput" | "ringingoutput";

/** Settings of calls that the backend keeps too: they are stored here only once the user has chosen. */
const sharedCallSettings = ["disableCameraInGroupCalls", "disableMicInGroupCalls"] as const;

/** Whose settings the next window begins with. */
const lastUserKey = userStorageKey("last", "user");

const readStored = (userId: string): Settings =>
  pickLocalSettings(safeLocalStorage.getJsonItem<object>(userSettingsStorageKey(userId), {}));

/**
 * Drops a shared call setting unless the patch or the stored record has a boolean for it. With
 * nothing stored, a patch of `{ theme: "dark" }` writes neither of them, whatever the store holds;
 * `{ disableMicInGroupCalls: false }` keeps that one, because false is a choice too.
 */
function withoutUnchosen(settings: Settings, patch: Settings, stored: Settings): Settings {
  const kept = { ...settings };
  for (const key of sharedCallSettings) {
    if (typeof patch[key] !== "boolean" && typeof stored[key] !== "boolean") delete kept[key];
  }
  return kept;
}

export const updateLocalSettings =
  (patch: Settings, skipPersist = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The patch goes in before the state is read, so the record written below already contains it.
    dispatch(localSettingsActions.update(patch));
    const { authId, localSettings } = getState();
    if (skipPersist || !authId) return;
    const stored = readStored(authId);
    safeLocalStorage.setJsonItem(userSettingsStorageKey(authId), withoutUnchosen(localSettings, patch, stored));
  };

const pickLook = ({ theme, compactChatList, fontScaleFactor }: LocalSettingsState): Settings => ({
  theme,
  compactChatList,
  fontScaleFactor,
});

/** The window looks as it did last time from its first moment, and not only once the connection names the user. */
export const restoreLook = (): AppThunk => dispatch => {
  const userId = safeLocalStorage.getItem(lastUserKey);
  // The defaults fill what the record lacks. Only the look is taken, since another user may be
  // about to sign in.
  if (userId) dispatch(localSettingsActions.update(pickLook({ ...defaultLocalSettings, ...readStored(userId) })));
};

/** Somebody else has signed in since the last window, without a farewell of whoever used it. */
export function isOtherPerson(userId: string): boolean {
  // Has to be asked before `loadLocalSettings`, which stores the new user as the last one and so
  // turns the answer to false. With no last user stored it is false as well.
  const lastUserId = safeLocalStorage.getItem(lastUserKey);
  return !!lastUserId && lastUserId !== userId;
}

const persistAll =
  (patch: Settings, skipPersist: boolean): AppThunk =>
  (dispatch, getState) => {
    dispatch(localSettingsActions.update(patch));
    const { authId, localSettings } = getState();
    if (!skipPersist && authId) safeLocalStorage.setJsonItem(userSettingsStorageKey(authId), localSettings);
  };

/** "default" follows the system, so nothing is stored for it. */
export const setPreferredMediaDevice = (kind: MediaDeviceKind, device?: MediaDeviceChoice, skipPersist = false) =>
  persistAll({ [kind]: device?.deviceId === "default" ? undefined : device }, skipPersist);

export const setNoiseCancellationSetting = (noiseCancellation: NoiseCancellationType, skipPersist = false) =>
  persistAll({ noiseCancellation }, skipPersist);

export const setVirtualBackgroundSetting = (virtualBackground: VirtualBackgroundType, skipPersist = false) =>
  persistAll({ virtualBackground }, skipPersist);

export const saveImagesPickerTabId =
  (tabId: string): AppThunk =>
  (_dispatch, getState) =>
    safeLocalStorage.setJsonItem(userStorageKey(getState().authId, "images-picker-tab-id"), tabId);

const belongsTo = ({ organizations }: UserRecord, orgId: number | undefined): orgId is number =>
  orgId !== undefined && (orgId === defaultOrgId || organizations?.[orgId] !== undefined);

/**
 * The stored organisation stays as long as the user belongs to it; otherwise the first key of
 * `organizations` is taken, or the default if there is none. Keys like these come in ascending
 * order and as strings, so `{ 7: …, 3: … }` gives "3" and then the number 3.
 */
function pickOrganization(user: UserRecord, stored: number | undefined): number {
  if (!getStaticFlag("enableWorkplace", false)) return defaultOrgId;
  if (belongsTo(user, stored)) return stored;
  return Number(Object.keys(user.organizations ?? {})[0] ?? defaultOrgId);
}

/** Brings back what the user set on this machine, and the organisation that was open. */
export const loadLocalSettings =
  (user: UserRecord): AppThunk =>
  (dispatch, getState) => {
    const settings = readStored(user.guid);
    settings.orgId = pickOrganization(user, settings.orgId);
    // A record with web push but no version gets the notification text switched on a single time:
    // the version stored with it keeps later loads from overriding what the user sets afterwards.
    if (settings.enableWebPush && !settings.webPushVersion) {
      settings.enableNotificationText = true;
      settings.webPushVersion = 1;
    }
    if (!getState().config.enableGroupCallsSettings) {
      for (const key of sharedCallSettings) settings[key] = false;
    }
    safeLocalStorage.setJsonItem(userSettingsStorageKey(user.guid), settings);
    safeLocalStorage.setItem(lastUserKey, user.guid);
    const asked = getGlobalParam("orgId");
    // An organisation that the page asks for is opened only if the user belongs to it. It does not
    // go into `settings.orgId`, so the record keeps the earlier one.
    const currentOrgId = belongsTo(user, asked) ? asked : settings.orgId;
    dispatch(
      combineActions(
        localSettingsActions.update({ ...pickLook(defaultLocalSettings), ...settings }),
        currentOrgIdActions.set(currentOrgId),
      ),
    );
    // Has to follow the update above, because `updateLocalSettings` writes the settings as they
    // then are in the store.
    if (getGlobalParam("isAppNotificationsFirstInit"))
      void dispatch(updateLocalSettings({ enableNotifications: true }));
  };
