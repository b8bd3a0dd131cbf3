/*
 * Tracks until when people count as online and tells listeners when that changes. Answers to
 * periodic requests and events passed to handleHeartbeat run through the same update step, which
 * merges them into one record per person, so the stored times move forward but not back. The
 * listeners of a person share that record, and it outlives them: the last unsubscribe stops the
 * requests and the timer but keeps the data for the next subscriber. In a browser test run or a
 * workbench build the exported instance is an inert one.
 */
import { ignoreCanceled } from "#shared/async/cancellation.ts";
import { Signal } from "#shared/signal/signal.ts";
import type { HeartbeatEvent } from "#www/chats/model/server-event.ts";
import { PeriodicSubscription } from "#www/foundations/async/periodic-subscription.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isBrowserTestRun, isWorkbenchBuild } from "#www/foundations/page/environment.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

const renewalInterval = 60000;
const defaultOnlineDuration = 60000;
const firstRequestDelay = 1000;
const offlineNoticeDelay = 1000;

/** Milliseconds since 1970. */
export interface OnlineStatus {
  onlineUntil: number;
  lastSeenMs: number;
}

type OnlineListener = (status: OnlineStatus) => void;

interface PresenceSubscription {
  controller: PeriodicSubscription;
  data: OnlineStatus | undefined;
  onUpdate: Signal<OnlineStatus>;
  /**
   * Pending notice that the online time has run out, held so that a later update or the last
   * unsubscribe can clear it.
   */
  onlineTimeoutId: ReturnType<typeof setTimeout> | undefined;
}

/** Knows who is online among the people on screen. */
export class UserHeartbeatSubscriptionController {
  readonly onHeartbeat = new Signal<HeartbeatEvent>();
  readonly #subscriptions = new Map<string, PresenceSubscription>();

  subscribe(guid: string, callback: OnlineListener): () => void {
    const known = this.#subscriptions.get(guid);
    const subscription = known ?? this.#create(guid);
    subscription.onUpdate.addListener(callback);
    const { controller, data } = subscription;
    // A controller canceled by the last unsubscribe is resumed, with the one-second first delay
    // only while no data is known yet.
    if (controller.canceled) controller.resume(data ? undefined : firstRequestDelay);
    else controller.subscribe(firstRequestDelay);
    return () => this.unsubscribe(guid, callback);
  }

  unsubscribe(guid: string, callback: OnlineListener): void {
    const subscription = this.#subscriptions.get(guid);
    if (!subscription) return;
    subscription.onUpdate.removeListener(callback);
    // The entry stays in the map after its last listener, so getCurrentOnlineStatus still answers
    // from it and a later subscribe finds the canceled controller to resume.
    if (subscription.onUpdate.hasListeners()) return;
    clearTimeout(subscription.onlineTimeoutId);
    subscription.controller.cancel();
  }

  getCurrentOnlineStatus(guid: string): OnlineStatus | undefined {
    return this.#subscriptions.get(guid)?.data;
  }

  getActiveSubscriptions(): PresenceSubscription[] {
    return [...this.#subscriptions.values()].filter(({ onUpdate }) => onUpdate.hasListeners());
  }

  handleHeartbeat(event: HeartbeatEvent): void {
    this.onHeartbeat.dispatch(event);
    this.#update(event);
  }

  #create(guid: string): PresenceSubscription {
    const controller = new PeriodicSubscription({ timeout: renewalInterval, onVisibleOnly: true });
    controller.onSubscribe.addListener(() => {
      retry(() => messengerApi.subscribeHeartbeat({ guid, duration: renewalInterval * 1000 }), {
        cancelInOffline: true,
      })
        .then(answer => {
          // An answer can arrive after the last listener has gone and is then dropped; events
          // passed to handleHeartbeat are merged even then.
          if (!controller.canceled) this.#update({ guid, ...answer });
        })
        .catch(
          ignoreCanceled(error =>
            logAppError(error, {
              source: "backend",
              sourceMethod: "createSubscription:subscribeHeartbeat",
              additional: { guid },
            }),
          ),
        );
    });
    const subscription = {
      controller,
      data: undefined,
      onUpdate: new Signal<OnlineStatus>(),
      onlineTimeoutId: undefined,
    };
    this.#subscriptions.set(guid, subscription);
    return subscription;
  }

  #update({ guid, lastSeenMs, onlineDuration }: HeartbeatEvent): void {
    if (!lastSeenMs) return;
    // A lastSeenMs of 1700000000000 with an onlineDuration of 30 gives 1700000030000; a missing or
    // zero duration counts as 60000 ms.
    const onlineUntil = lastSeenMs + (onlineDuration ? onlineDuration * 1000 : defaultOnlineDuration);
    const subscription = this.#subscriptions.get(guid) ?? this.#create(guid);
    const old = subscription.data;
    // The maxima are taken separately: an older event with a longer duration can extend
    // onlineUntil while lastSeenMs stays as it was.
    const data = {
      onlineUntil: Math.max(onlineUntil, old?.onlineUntil ?? 0),
      lastSeenMs: Math.max(lastSeenMs, old?.lastSeenMs ?? 0),
    };
    subscription.data = data;
    if (!subscription.onUpdate.hasListeners()) return;
    const remaining = data.onlineUntil - Date.now();
    // With 30000 ms remaining the timer fires after 31000 and dispatches the same data again, so
    // listeners have to compare onlineUntil with the clock themselves.
    if (remaining > 0) {
      clearTimeout(subscription.onlineTimeoutId);
      subscription.onlineTimeoutId = setTimeout(
        () => subscription.onUpdate.dispatch(data),
        remaining + offlineNoticeDelay,
      );
    }
    // Repeated data renews the timer above but is not dispatched. Without old data the first
    // comparison is already true, so old.lastSeenMs is not reached.
    if (data.onlineUntil !== old?.onlineUntil || data.lastSeenMs !== old.lastSeenMs)
      subscription.onUpdate.dispatch(data);
  }
}

/** Under a test tool the people on the pictures stay as they are. */
class InertHeartbeatController extends UserHeartbeatSubscriptionController {
  override subscribe = () => () => {};
  override unsubscribe = () => {};
  override getCurrentOnlineStatus = () => ({ lastSeenMs: 0, onlineUntil: 0 });
  override getActiveSubscriptions = () => [];
  override handleHeartbeat = () => {};
}

export const userHeartbeatSubscriptionController =
  isBrowserTestRun() || isWorkbenchBuild ? new InertHeartbeatController() : new UserHeartbeatSubscriptionController();
