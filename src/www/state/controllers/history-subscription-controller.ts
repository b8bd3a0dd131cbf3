/*
 * Subscribes to the messages of a chat and repeats this periodically until it is cancelled. The
 * controller holds one subscription per chat. Each round sends a request for each message type,
 * and a round after a reconnect also fetches the latest history, to put into the store what came
 * in meanwhile. Failures are logged, except cancellations.
 */
import { createCancelTokenSource, ignoreCanceled } from "#shared/async/cancellation.ts";
import { SubscriptionMessageType } from "#shared/protocol/transport-method.ts";
import { PeriodicSubscription } from "#www/foundations/async/periodic-subscription.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { areReactionsEnabled } from "#www/state/selectors/are-reactions-enabled.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

export const chatSubscriptionTimeout = 30000;

/** Keeps the messages of an open chat coming, also for who is no member of it. */
export class HistorySubscriptionController {
  readonly #subscriptions = new Map<string, PeriodicSubscription>();

  constructor(private readonly store: AppStore) {}

  subscribe(chatId: string, inviteHash?: string): PeriodicSubscription {
    // The old subscription is cancelled first, so a chat does not get two sets of requests.
    this.unsubscribe(chatId);
    const subscription = new PeriodicSubscription({ timeout: chatSubscriptionTimeout });
    // One cancel token serves the whole subscription, not a single round.
    const source = createCancelTokenSource();
    subscription.onSubscribe.addListener(({ onReconnect }) => {
      // The types are read in each round, so a change in whether reactions are enabled takes
      // effect with the next one.
      for (const type of this.#getTypes()) {
        const request = { chatId, inviteHash, duration: chatSubscriptionTimeout * 1000, type };
        // Each type is retried and logged separately, so a failure of one does not stop the
        // others.
        retry(() => messengerApi.subscribe(request), { cancelInOffline: true }).catch(logFailure(chatId));
      }
      if (onReconnect) this.#catchUp(chatId, inviteHash, source).catch(logFailure(chatId));
    });
    subscription.onCancel.addListener(() => {
      source.cancel();
      // The entry is compared first: a late cancel of an older subscription must not delete the
      // one that replaced it.
      if (this.#subscriptions.get(chatId) === subscription) this.#subscriptions.delete(chatId);
    });
    this.#subscriptions.set(chatId, subscription);
    // Comes after the listeners and the map entry are in place, so the first round finds both.
    subscription.subscribe();
    return subscription;
  }

  unsubscribe(chatId: string): void {
    this.#subscriptions.get(chatId)?.cancel();
  }

  #getTypes(): SubscriptionMessageType[] {
    const { SYSTEMMESSAGE, PLAIN, REACTION } = SubscriptionMessageType;
    return areReactionsEnabled(this.store.getState()) ? [SYSTEMMESSAGE, PLAIN, REACTION] : [SYSTEMMESSAGE, PLAIN];
  }

  async #catchUp(chatId: string, InviteHash: string | undefined, subscription: { canceled: boolean }): Promise<void> {
    const request = { ChatId: chatId, InviteHash, Limit: 1 };
    const history = await retry(() => messengerApi.requestChatHistory(request), { cancelInOffline: true });
    // The subscription may have been cancelled while the request was under way, and its answer is
    // then dropped.
    if (subscription.canceled) return;
    const { authId } = this.store.getState();
    this.store.dispatch(sharedActions.updateHistory({ ...history, authId, source: "historySubscriptionController" }));
  }
}

const logFailure = (chatId: string) =>
  ignoreCanceled(error =>
    logAppError(error, { source: "backend", sourceMethod: "historySubscriptionController", additional: { chatId } }),
  );
