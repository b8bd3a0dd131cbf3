/*
 * Keeps the statuses of subscribed people current in the app store. Each person has a periodic
 * controller whose requests go through one shared batcher, and the answers take the same path as
 * statuses passed to handleUserStatus: they are stored, or cleared if already over. A status with
 * an end also sets a timer that asks again at that moment. Subscribers are counted, and the last
 * to leave stops the controller and the timer and removes the entry. Time checks share one clock
 * difference, taken from the latest message that carried the server's time.
 */
import { ignoreCanceled } from "#shared/async/cancellation.ts";
import { isAnonymousUser } from "#www/chats/model/user-model.ts";
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import { PeriodicSubscription } from "#www/foundations/async/periodic-subscription.ts";
import { RequestBatcher } from "#www/foundations/async/request-batcher.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { userStatusesActions } from "#www/state/slices/user-statuses.ts";
import type { RootState } from "#www/state/types.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

const subscriptionInterval = 60000;
/** Renewed a little early, so that no change falls between two subscriptions. */
const renewalInterval = subscriptionInterval - 5000;
const maxGuidsPerRequest = 50;
/** A timer that is to wait longer goes off at once. */
const longestTimeout = 2 ** 31 - 1;

interface StatusSubscription {
  controller: PeriodicSubscription;
  subscribersCounter: number;
  /**
   * Kept beside the controller so that the end-of-status timer and the batch error handler can ask
   * outside the periodic rhythm.
   */
  handleRequest: () => void;
  durationTimeoutId: ReturnType<typeof setTimeout> | undefined;
}

export const isUserStatusesEnabled = (state: RootState): boolean =>
  Boolean(getExperimentFlag(state, "enableUserStatuses", false)) && !isAnonymousUser(state.users.get(state.authId));

/** Keeps the statuses of the people on screen fresh, and ends each when the server's clock says so. */
export class UserStatusesSubscriptionController {
  readonly #subscriptions = new Map<string, StatusSubscription>();
  /** Milliseconds by which this clock is ahead of the server's. */
  #serverAndClientTimeDiff = 0;
  readonly #batcher = new RequestBatcher<string, string, UserStatusRecord | undefined>({
    maxValuesPerRequest: maxGuidsPerRequest,
    executionTimeout: 1000,
    ignoreDebounceParams: { timeout: 2000, dispersion: 1000 },
    resolver: async entries => {
      const guids = entries.map(({ key }) => key);
      const request = { guids, duration: subscriptionInterval * 1000 };
      const answer = await retry(() => messengerApi.subscribeToUsersStatuses(request), { cancelInOffline: true });
      // If the server says 1000000 when this clock shows 1003000, the difference is 3000; a later
      // status without a server time, handled at 1010000, is then judged at 1007000.
      if (answer.serverCurrentTime) this.#serverAndClientTimeDiff = Date.now() - answer.serverCurrentTime;
      // Gives a pair for each guid asked for, even if the answer has no status for it;
      // handleRequest ignores the undefined.
      return guids.map(guid => [guid, answer.lastMessages[guid]] as const);
    },
    onError: (error, guids) => this.#handleBatchError(error, guids),
  });

  subscribe(guid: string): (() => void) | undefined {
    // Callers get undefined instead of a function when statuses are off, so they must call the
    // result optionally.
    if (!isUserStatusesEnabled(getAppStore().getState())) return undefined;
    const known = this.#subscriptions.get(guid);
    if (known) {
      known.subscribersCounter += 1;
      known.controller.resume();
    } else {
      this.#start(guid);
    }
    return () => this.unsubscribe(guid);
  }

  unsubscribe(guid: string): void {
    const subscription = this.#subscriptions.get(guid);
    if (!subscription) return;
    // Each call takes one subscriber off, so the function returned by subscribe is to be called
    // once per subscription.
    subscription.subscribersCounter -= 1;
    if (subscription.subscribersCounter > 0) return;
    // Requests under way hold this controller, not the map entry, so canceling it drops their late
    // answers even if the same guid is subscribed anew meanwhile.
    subscription.controller.cancel();
    clearTimeout(subscription.durationTimeoutId);
    this.#subscriptions.delete(guid);
  }

  handleUserStatus(status: UserStatusRecord): void {
    const { guid, duration, timestamp, serverCurrentTime } = status;
    if (serverCurrentTime) this.#serverAndClientTimeDiff = Date.now() - serverCurrentTime;
    const serverTime = serverCurrentTime ?? Date.now() - this.#serverAndClientTimeDiff;
    // The timestamp is in microseconds and the duration in milliseconds: 1700000000000000 with
    // 3600000 ends at 1700003600000. A duration of 0 means no end, hence the checks for more than
    // 0 below.
    const end = Math.floor(timestamp / 1000) + duration;
    const hasExpired = duration > 0 && serverTime >= end;
    getAppStore().dispatch(hasExpired ? userStatusesActions.clear(guid) : userStatusesActions.update(status));

    const subscription = this.#subscriptions.get(guid);
    if (!subscription) return;
    clearTimeout(subscription.durationTimeoutId);
    if (duration > 0 && !hasExpired) {
      // The timer does not clear the status itself but asks the server again. If the wait was cut
      // to longestTimeout, the status is still running then, and the answer sets the next timer.
      subscription.durationTimeoutId = setTimeout(
        subscription.handleRequest,
        Math.min(end - serverTime, longestTimeout),
      );
    }
  }

  #start(guid: string): void {
    const controller = new PeriodicSubscription({ timeout: renewalInterval, onVisibleOnly: true });
    const handleRequest = () => {
      this.#batcher
        .request(guid, guid)
        .then(status => {
          if (status && !controller.canceled) this.handleUserStatus(status);
        })
        .catch(
          ignoreCanceled(error =>
            logAppError(error, { source: "backend", sourceMethod: "createSubscription:subscribeUserStatus" }),
          ),
        );
    };
    controller.onSubscribe.addListener(handleRequest);
    this.#subscriptions.set(guid, { controller, subscribersCounter: 1, handleRequest, durationTimeoutId: undefined });
    controller.subscribe();
  }

  #handleBatchError(error: unknown, guids: readonly string[]): void {
    const retryAfter = ResponseError.is(error) ? error.getRetryAfter() : undefined;
    // Without a retry delay nothing is repeated here, and the next periodic renewal asks again.
    if (!retryAfter) return;
    // The delay must be set before the requests are queued again, or they could go out too early.
    // People unsubscribed meanwhile are no longer in the map and are skipped.
    this.#batcher.setRequestAfter(retryAfter * 1000);
    for (const guid of guids) this.#subscriptions.get(guid)?.handleRequest();
  }
}

export const userStatusesSubscriptionController = new UserStatusesSubscriptionController();
