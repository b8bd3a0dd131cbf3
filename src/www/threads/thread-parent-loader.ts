/*
 * Collects requests for parent messages of threads into batches and puts the answers into the
 * store. Rows subscribe to it and the paging hook awaits it; both then find the messages in the
 * store, not in a return value.
 */
import { hasThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import { BatchedItemLoader } from "#www/foundations/async/batched-item-loader.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

const source = "threadParentLoader";

/** Brings the messages that threads are about, where the threads came without them. */
export const threadParentLoader = new BatchedItemLoader({
  isEnabled: () => true,
  // Reads the store at the time of the call, so a message that has come in another way is not
  // fetched again.
  needLoadItem: (threadId: string) => !hasThreadParentMessage(getAppStore().getState(), threadId),
  async fetchBatch(threadIds) {
    const history = await messengerApi.requestThreadsParentMessages(threadIds);
    // The answer may name a chat without its parent message. For a and b with a message only for
    // a, ids holds a and errors holds b.
    const withParent = new Set(history.chats.flatMap(chat => (chat.threadParentMessage ? [chat.chat_id] : [])));
    const missing = threadIds.filter(id => !withParent.has(id));
    return {
      history,
      ids: withParent,
      errors: new Map(missing.map(id => [id, new Error("The thread has no parent message")])),
    };
  },
  // Writing to the store is what turns needLoadItem false for these threads.
  onBatchLoaded({ history }) {
    const { dispatch, getState } = getAppStore();
    dispatch(sharedActions.updateHistory({ ...history, authId: getState().authId, source }));
  },
  onError: (chatId, error) => logAppError(error, { source: "backend", sourceMethod: source, additional: { chatId } }),
});
