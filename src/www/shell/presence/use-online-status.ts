/*
 * Turns a user's heartbeat into a status and a plain online flag for components. Visibility comes
 * first: an item off screen holds no subscription, and one on screen gets its own after the settle
 * time. The status itself is read from the controller at each render, so the subscription serves
 * just to cause renders.
 */
import { useEffect, useReducer, useState, useSyncExternalStore } from "react";
import {
  userHeartbeatSubscriptionController as heartbeats,
  type OnlineStatus,
} from "#www/state/controllers/user-heartbeat-subscription-controller.ts";
import { subscribeWhenSettled } from "./subscribe-when-settled.ts";

/** Says whether something is on screen; only then is it worth asking about. */
export interface VisibilityObserver {
  readonly visible: boolean;
  subscribe: (listener: (visible: boolean) => void) => unknown;
  unsubscribe: (listener: (visible: boolean) => void) => unknown;
}

const unknownStatus: OnlineStatus = { onlineUntil: 0, lastSeenMs: 0 };

export function useObservedVisibility(observer: VisibilityObserver | undefined): boolean {
  return useSyncExternalStore(
    notify => {
      observer?.subscribe(notify);
      return () => void observer?.unsubscribe(notify);
    },
    () => observer?.visible ?? true,
  );
}

/** Follows a user's presence while the component is on screen. */
export function useOnlineStatus(guid: string | undefined, observer?: VisibilityObserver): OnlineStatus {
  const isVisible = useObservedVisibility(observer);
  const [, update] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!guid || !isVisible) return;
    const known = heartbeats.getCurrentOnlineStatus(guid);
    return subscribeWhenSettled(() => {
      // Nothing listened during the settle time, so a status that changed since the effect ran
      // would go unseen without this comparison.
      if (heartbeats.getCurrentOnlineStatus(guid) !== known) update();
      return heartbeats.subscribe(guid, update);
    });
  }, [guid, isVisible]);
  return (guid && heartbeats.getCurrentOnlineStatus(guid)) || unknownStatus;
}

export function useIsOnline(guid: string | undefined, observer?: VisibilityObserver): boolean {
  const { onlineUntil } = useOnlineStatus(guid, observer);
  const [, update] = useState(0);
  useEffect(() => {
    const rest = onlineUntil - Date.now();
    if (rest <= 0) return;
    // With 5000 ms left, the timer fires after 5000 ms and sets onlineUntil as state, which causes
    // the render where the comparison below turns false.
    const timer = setTimeout(update, rest, onlineUntil);
    return () => clearTimeout(timer);
  }, [onlineUntil]);
  return onlineUntil > Date.now();
}
