/*
 * Asks for the threads of the user, brings them into the store and reports the progress to the
 * threads list and to the app controller. An `initial` run asks only for news since the stored
 * `maxHistoryTimestamp`, if there is one; other runs ask without a bound. Failed requests are
 * repeated with no limit on their number, so a run can last long. Errors are caught here and do
 * not reach the caller.
 */
import { isCanceled } from "#shared/async/cancellation.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { hasUnsentMessages } from "#www/state/history/chat-history-registry.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { threadsActions } from "#www/state/slices/threads.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { isLazyThreadParentMessages } from "./lazy-thread-parents.ts";
import { startUndeliveredThreadsCheck } from "./undelivered-threads.ts";

const defaultHistoryTimeout = 30000;
const firstDelay = 1000;
/** By now something is wrong for longer than a bad moment of the network. */
const stackedRetryNumber = 3;

/**
 * The single chat mode wins: with it on there is no list, even if the list itself is enabled.
 */
const isThreadsListEnabled = (): boolean =>
  Boolean(getStaticFlag("enableThreadsList", false)) && !getStaticFlag("singleChatMode", false);

/** Threads that a complete answer no longer names; the open one stays until it is left. */
function findOutdatedThreads({ chats, threads, messages }: RootState, ids: ReadonlySet<string>): Set<string> {
  const outdated = new Set<string>();
  for (const chatId of chats.keys()) {
    // Unsent messages keep a thread as well, since they would be lost with it. If the store has
    // the threads A, B and C, the answer names A and B is open, only C goes, provided that nothing
    // unsent waits there.
    const isNeeded = chatId === threads.activeThreadId || ids.has(chatId) || hasUnsentMessages(messages, chatId);
    if (isThreadId(chatId) && !isNeeded) outdated.add(chatId);
  }
  return outdated;
}

async function requestThreads(MinTimestamp: number | undefined, timeout: number) {
  const request = {
    Threads: true,
    Limit: 0,
    ChatDataFilter: {},
    MessageDataFilter: { DropThreadParentMessage: isLazyThreadParentMessages() },
    MinTimestamp,
  };
  return retry(
    async ({ retryNumber }) => {
      try {
        return await messengerApi.requestHistory(request, { timeout });
      } catch (error) {
        // The comparison is exact, so a long row of failures is logged at one retry and not at
        // each later one. The error is thrown on in either case, because `retry` needs it to try
        // again.
        if (retryNumber === stackedRetryNumber && !isCanceled(error)) {
          logAppError(new Error("Threads synchronization was stacked"), {
            level: "warn",
            source: "backend",
            sourceMethod: "requestThreadsHistory",
            additional: { minTimestamp: MinTimestamp },
          });
        }
        throw error;
      }
    },
    { retryCount: Number.POSITIVE_INFINITY, delay: firstDelay, cancelInOffline: true },
  );
}

/** Brings the threads that the user takes part in. A failure is shown in their list and mended by the next connection. */
export const synchronizeThreads =
  (userId: string, initial = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!isThreadsListEnabled()) return;
    if (!initial) dispatch(uiActions.create("threadsList"));
    appController.setThreadsState("synchronizing");
    const { threads, config } = getState();
    const minTimestamp = initial ? threads.maxHistoryTimestamp : undefined;
    try {
      const answer = await requestThreads(minTimestamp, config.threadsHistoryTimeoutMS ?? defaultHistoryTimeout);
      const ids = new Set(answer.histories.map(history => history.chat_id));
      // With a bound, the answer leaves out quiet threads, so a missing one proves nothing and
      // must not be removed. Only an initial run without a stored time may clean up.
      const isComplete = initial && minTimestamp === undefined;
      // The state is read anew for the cleanup: during the request the user may have opened
      // another thread or written a message.
      dispatch(
        combineActions(
          push => {
            // An answer without a time leaves the earlier bound as it is, and the next initial run
            // starts from there.
            if (answer.maxHistoryTimestamp) push(threadsActions.setMaxHistoryTimestamp(answer.maxHistoryTimestamp));
          },
          uiActions.success("threadsList"),
          sharedActions.updateHistory({
            ...answer,
            preventA11yLog: true,
            authId: userId,
            cleanup: isComplete ? findOutdatedThreads(getState(), ids) : undefined,
            source: "syncronizeData",
          }),
        ),
      );
      // Follows the dispatch, so that whoever waits for the threads finds them in the store.
      appController.setThreadsState("synchronized");
      dispatch(startUndeliveredThreadsCheck());
    } catch (error) {
      // A cancelled run is also shown as an error in the list, but it is not logged.
      dispatch(uiActions.error("threadsList"));
      if (!isCanceled(error)) logAppError(error, { source: "backend", sourceMethod: "syncUserThreads" });
    }
  };
