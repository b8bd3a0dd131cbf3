/*
 * Starts the work that follows a sign-in and keeps its order. The database is started before
 * anything reads from it, and unsent messages return only when both the stored state and the first
 * synchronisation are there. The promise settles after that wait; the jobs begun with `void` go on
 * by themselves.
 */
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { messengerDatabase } from "#www/state/database/messenger-database.ts";
import { proactiveActionsReplayer } from "#www/state/optimistic/replay-proactive-actions.ts";
import { holdNewMessages, restoreUnsentMessages } from "#www/state/persistence/unsent-messages.ts";
import type { AppThunk } from "#www/state/types.ts";
import { fetchBackendConfig } from "./fetch-backend-config.ts";
import { loadContacts, loadRecommendedChats } from "./load-contacts.ts";
import { loadLocalSettings } from "./local-settings.ts";
import { restoreStoredState } from "./restore-stored-state.ts";

/** Once for each user: what this machine knows of them first, then everything that need not come before the chats. */
export const startBackgroundJobs =
  (user: WhoamiUser): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    messengerDatabase.start(user.guid);
    dispatch(loadLocalSettings(user));
    dispatch(fetchBackendConfig());
    const isReady = Promise.all([dispatch(restoreStoredState(user.guid)), appController.waitForInitialAppSync()]);
    // Called before the wait and not after it, because the user may already write while it lasts.
    // The promise passed on ends only when the unsent messages are back.
    holdNewMessages(isReady.then(() => dispatch(restoreUnsentMessages())));
    await isReady;
    // What was written in threads has to wait for those.
    void appController.waitForThreads().then(() => dispatch(restoreUnsentMessages(true)));
    void proactiveActionsReplayer.fetchAllProactiveActions();
    void dispatch(loadContacts());
    // Read after the wait, so that it includes what changed during it.
    const { localSettings } = getState();
    if (localSettings.recommendedChats && getExperimentFlag(getState(), "recommended_chats", false)) {
      void dispatch(loadRecommendedChats());
    }
  };
