/*
 * Asks the backend repeatedly for threads from the highest known history timestamp on, and stores
 * those that this client lacks. A filter made for each run compares the offered threads with the
 * state, reports what was lost to the counter and the error log, and collects in a list shared
 * with the run the ids whose parent message must be fetched. The run stores the first answer, then
 * requests those parents and stores that answer too.
 */
import { ignoreCanceled } from "#shared/async/cancellation.ts";
import type { WireChatHistory } from "#shared/protocol/history.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isBrowserTestRun } from "#www/foundations/page/environment.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import type { NormalizedHistory } from "#www/transport/wire/history-reader.ts";
import { isLazyThreadParentMessages } from "./lazy-thread-parents.ts";

const checkInterval = 60000;
const debug = createDebugLogger("sync:undeliveredThreads");
const logFields = { source: "backend", sourceMethod: "chatUndeliveredThreads" } as const;

function reportLost(event: string, chatId: string, messageTimestamp?: number): void {
  tallyxCounter.params({ event, chatId, ...(messageTimestamp && { messageTimestamp }) });
  logAppError(new Error("A thread was not delivered"), { ...logFields, additional: { event, chatId } });
}

/** Decides which threads of an answer this client lacks; those without their parent message go to `missingParents`. */
function makeFilter(state: RootState, missingParents: string[]) {
  return ({ ChatId, LastTsMcs, HistoryStartTsMcs }: WireChatHistory): boolean => {
    // Entries without an id or a last timestamp are passed over without a report, as are those
    // whose history starts and ends at the same timestamp.
    if (!ChatId || !LastTsMcs || HistoryStartTsMcs === LastTsMcs) return false;
    const registry = state.messages.chats.get(ChatId);
    if (registry && state.chats.has(ChatId)) {
      // With 5000 as the last known timestamp, an entry at 5000 is up to date, while one at 7000
      // is reported and accepted.
      if (LastTsMcs <= registry.lastKnownTimestamp) return false;
      debug("unsync in thread [%s] new [%d] old [%d]", ChatId, LastTsMcs, registry.lastKnownTimestamp);
      reportLost("undeliveredThreadMessage", ChatId, LastTsMcs);
      return true;
    }
    debug("missing thread (%s)", ChatId);
    reportLost("undeliveredThread", ChatId);
    if (!isLazyThreadParentMessages()) return true;
    // Rejected here, the thread is left to the second request, which asks for it together with its
    // parent message.
    missingParents.push(ChatId);
    return false;
  };
}

const checkUndeliveredThreads = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const minTimestamp = getState().threads.maxHistoryTimestamp ?? 0;
  debug("run from [%d]", minTimestamp);
  const missingParents: string[] = [];
  const store = (answer: NormalizedHistory) =>
    dispatch(sharedActions.updateHistory({ ...answer, authId: getState().authId, source: "undeliveredThreads" }));
  const dropThreadParentMessage = isLazyThreadParentMessages();
  const filter = makeFilter(getState(), missingParents);
  store(await messengerApi.getUndeliveredThreads({ minTimestamp, dropThreadParentMessage, filter }));
  // The filter fills the list while the first request is handled, so this check must come after
  // that await.
  if (missingParents.length > 0) store(await messengerApi.requestThreadsParentMessages(missingParents));
  debug("end");
};

let isStarted = false;

/** Pushes of threads may get lost: looks from time to time for what did not come. */
export const startUndeliveredThreadsCheck = (): AppThunk => dispatch => {
  if (isStarted || isBrowserTestRun()) return;
  // Nothing resets the flag, so later calls cannot add a second repeating task.
  isStarted = true;
  const handleError = ignoreCanceled(error => {
    debug("error");
    logAppError(error, logFields);
  });
  taskScheduler.repeatable(
    () => dispatch(checkUndeliveredThreads()).catch(handleError),
    { timeout: checkInterval },
    taskScheduler.hooks.threadsSynchronizedHookProvider(),
  );
};
