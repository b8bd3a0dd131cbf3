import { Signal } from "#shared/signal/signal.ts";

export type AppNotificationPermission = "granted" | "notSupported";

/** The shell shows notifications itself: the page needs no permission of its own. */
export const getNotificationPermission = (): AppNotificationPermission =>
  typeof Notification === "undefined" ? "notSupported" : "granted";

export const onNotificationPermissionChange = new Signal<AppNotificationPermission>();

export async function requestNotificationPermission(): Promise<AppNotificationPermission> {
  const permission = getNotificationPermission();
  onNotificationPermissionChange.dispatch(permission);
  return permission;
}
