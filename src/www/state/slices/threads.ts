/*
 * Remembers which thread is open, whether the thread list shows unread ones only, and how far the
 * thread history has been synchronised. Besides its own actions it listens to the shared removal
 * of a chat, so that a removed chat does not stay open as a thread.
 */
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface ThreadsState {
  activeThreadId: string | undefined;
  isUnreadFilterEnabled: boolean;
  /** Newest thread message of the last complete synchronisation. */
  maxHistoryTimestamp: number | undefined;
}

const threads = createActionNamespace("threads");

export const threadsActions = {
  setActiveThreadId: threads.createAction("setActiveThreadId", (data: { activeThreadId: string | undefined }) => data),
  closeThread: threads.createAction("closeThread"),
  toggleUnreadThreadListFilterActive: threads.createAction("toggleUnreadThreadListFilterActive"),
  setMaxHistoryTimestamp: threads.createAction("setMaxHistoryTimestamp", (timestamp: number) => ({ timestamp })),
};

export const threadsReducer = createSliceReducer<ThreadsState>({
  activeThreadId: undefined,
  isUnreadFilterEnabled: false,
  maxHistoryTimestamp: undefined,
})
  .add(threadsActions.setActiveThreadId, (state, { activeThreadId }) => {
    state.activeThreadId = activeThreadId;
  })
  .add(threadsActions.closeThread, state => {
    state.activeThreadId = undefined;
  })
  .add(threadsActions.toggleUnreadThreadListFilterActive, state => {
    // This flips the flag rather than setting it: two dispatches cancel each other.
    state.isUnreadFilterEnabled = !state.isUnreadFilterEnabled;
  })
  .add(threadsActions.setMaxHistoryTimestamp, (state, { timestamp }) => {
    // The mark only moves forward: with 500 stored, 300 leaves 500 and 800 makes it 800. Before
    // the first synchronisation it counts as 0.
    state.maxHistoryTimestamp = Math.max(timestamp, state.maxHistoryTimestamp ?? 0);
  })
  .add(sharedActions.removeChat, (state, { chatId }) => {
    // Another open thread is left alone.
    if (state.activeThreadId === chatId) state.activeThreadId = undefined;
  });
