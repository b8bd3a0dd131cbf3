/*
 * Writes changed notification settings to the local settings, then has the web push registration
 * updated to match. Overlapping changes share one snapshot, `lastStored`, taken before the first
 * of them; the change that finishes last confirms its patch or returns to that snapshot.
 */
import { isCanceled, takeLatest } from "#shared/async/cancellation.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { statePorts } from "#www/state/ports.ts";
import type { LocalSettingsState } from "#www/state/slices/local-settings.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";
import { type ActionCallback, type HandledAction, ProactiveActionHandler } from "./proactive-action-handler.ts";

const settingNames = [
  "enableWebPush",
  "enableNotificationSound",
  "enableNotificationText",
  "enableNotifications",
] as const;

export type PushSettings = Partial<Pick<LocalSettingsState, (typeof settingNames)[number]>>;

function getCurrent(): PushSettings {
  const { localSettings } = getAppStore().getState();
  return Object.fromEntries(settingNames.map(name => [name, localSettings[name]]));
}

/** Applies the notification settings at once, and takes them back when the push service refuses. */
export class SetPushNotificationsActionHandler extends ProactiveActionHandler<"set_push_notifications", PushSettings> {
  protected readonly type = "set_push_notifications";
  private lastStored: PushSettings | undefined;
  private readonly updateWebPush = takeLatest((settings: PushSettings) => statePorts.updateWebPush(settings));

  /**
   * The type doubles as the id, so successive changes share it. An overtaken change therefore
   * leaves without cleaning up: it would remove the record of the newer one.
   */
  setPushNotifications = (value: PushSettings, callback?: ActionCallback): Promise<void> =>
    this.handle({ action: { id: this.type, type: this.type, value }, callback });

  async handle({ action, callback }: HandledAction<"set_push_notifications", PushSettings>): Promise<void> {
    const { dispatch } = getAppStore();
    // Must come before the patch is applied. A second change during the first keeps the older
    // snapshot, since the current settings are not confirmed yet.
    this.lastStored ??= getCurrent();
    this.persist(action);
    // Switching notifications off leaves the other settings as they are: sound set to false in the
    // same value is ignored.
    const patch = action.value.enableNotifications === false ? { enableNotifications: false } : action.value;
    void dispatch(updateLocalSettings(patch, true));
    try {
      // Reads the settings again after the patch, so the push service gets the four values
      // together, not just the changed ones.
      await this.updateWebPush(getCurrent());
      void dispatch(updateLocalSettings(patch));
      this.lastStored = undefined;
      this.cleanByAction(action);
      callback?.();
    } catch (error) {
      // A newer choice has taken over.
      if (isCanceled(error)) return;
      void dispatch(updateLocalSettings(this.lastStored ?? {}));
      this.lastStored = undefined;
      this.cleanByAction(action);
      this.onError.dispatch(action.value);
      callback?.(error);
    }
  }
}

export const setPushNotificationsActionHandler = new SetPushNotificationsActionHandler();
