import type { QueryClient } from "@tanstack/react-query";
import { CommonChannel } from "#shared/ipc.ts";
import { Signal } from "#shared/signal/signal.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import type { PhoneDiscoveryStatus } from "./discovery-status.ts";

/** The notice that the phone now leads to this account. */
export const phoneBoundPopover = {
  onVisibilityChange: new Signal<boolean>(),
  show: () => phoneBoundPopover.onVisibilityChange.dispatch(true),
  hide: () => phoneBoundPopover.onVisibilityChange.dispatch(false),
};

export const discoveryStatusQueryKey = (uid: string) => ["discoveryStatus", uid] as const;

/** Tells the screens and the main process of a status; `enabled`: the user has just asked for it. */
export function applyDiscoveryStatus(
  queryClient: QueryClient,
  uid: string,
  { discoveryStatus, enabled }: { discoveryStatus: PhoneDiscoveryStatus; enabled: boolean },
): void {
  queryClient.setQueryData(discoveryStatusQueryKey(uid), discoveryStatus);
  appEmitter.emit("ipc", { type: CommonChannel.PHONE_DISCOVERY, data: discoveryStatus });
  if (enabled && discoveryStatus.status === "bound_to_current") {
    phoneBoundPopover.show();
  } else if (discoveryStatus.status === "not_bound") {
    phoneBoundPopover.hide();
  }
}
