/*
 * Deletes a message in the store first and at the backend afterwards. While the request runs, its
 * timestamp is entered under its chat in `storeMeta.proactiveDeletions`. Success and refusal both
 * remove that entry and the persisted record; after a refusal the message is also put back before
 * the caller gets the error.
 */
import { generateRandomId } from "#shared/random/random-id.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { getStoredMessage } from "#www/state/history/chat-history-registry.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { storeMeta } from "#www/state/toolkit/store-meta.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { type ActionCallback, type HandledAction, ProactiveActionHandler } from "./proactive-action-handler.ts";

const getStored = (key: MessageKey) => getStoredMessage(getAppStore().getState().messages, key);

function store(message: MessageRecord): void {
  const { dispatch, getState } = getAppStore();
  dispatch(sharedActions.replaceMessages([message], getState().authId, { force: true }));
}

/** The message is gone from the list at once, also while there is no connection. */
export class ProactiveDeleteHandler extends ProactiveActionHandler<"delete", MessageKey> {
  protected readonly type = "delete";

  remove = ({ chatId, timestamp }: MessageKey, callback?: ActionCallback): Promise<void> =>
    this.handle({ action: { id: generateRandomId(), type: "delete", value: { chatId, timestamp } }, callback });

  async handle({ action, callback }: HandledAction<"delete", MessageKey>): Promise<void> {
    const { chatId, timestamp } = action.value;
    const { proactiveDeletions } = storeMeta;
    // `new Set(undefined)` is empty, so the first deletion in a chat needs no case of its own;
    // with 1000 under way, deleting 2000 gives a set of both.
    proactiveDeletions.set(chatId, new Set(proactiveDeletions.get(chatId)).add(timestamp));
    const message = getStored(action.value);
    // The record goes in unchanged, so the mark has to come from the entry made above: the order
    // matters.
    if (message) store(message);
    this.persist(action);
    try {
      await retry(() => messengerApi.deleteMessage(chatId, timestamp), { retryCount: Number.POSITIVE_INFINITY });
      this.cleanByAction(action);
      callback?.();
    } catch (error) {
      // The entry must be gone before the message is stored again, or it would still count as
      // being deleted.
      this.cleanByAction(action);
      this.onError.dispatch(action.value);
      const fields = { source: "backend", method: "removeMessages", message: "Failed delete message" };
      logAppError(error, fields);
      await this.bringBack(action.value);
      callback?.(error);
    }
  }

  protected override cleanActionsByValue({ chatId, timestamp }: MessageKey): void {
    const timestamps = storeMeta.proactiveDeletions.get(chatId);
    timestamps?.delete(timestamp);
    // Drops the empty set, so the map does not collect chats without deletions.
    if (timestamps?.size === 0) storeMeta.proactiveDeletions.delete(chatId);
  }

  /** Somebody else may have deleted or edited it meanwhile: the backend knows how it stands. */
  private async bringBack(key: MessageKey): Promise<void> {
    // A failed request is treated like an answer without a message: the stored copy returns with
    // `deleted` reset. Without a copy nothing is stored.
    const fresh = await messengerApi.requestMessage(key).catch(() => undefined);
    const stored = getStored(key);
    if (fresh) store(fresh);
    else if (stored) store({ ...stored, deleted: false });
  }
}

export const proactiveDeleteHandler = new ProactiveDeleteHandler();
