/*
 * Reacts to the transport's status and readiness. Each time it is ready, the user it names is
 * compared with the one the page holds: a different user leads to a reload or a new login, the
 * same or a first one to synchronization. The first synchronization is a full bootstrap, later
 * ones resynchronize.
 */
import { forgetLostChats } from "#www/chats/commands/forget-lost-chats.ts";
import { reloadOnUserChanged } from "#www/chats/commands/reload-on-user-changed.ts";
import { requestLogin } from "#www/chats/commands/request-login.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { bootstrapLatest, resynchronize } from "#www/state/sync/bootstrap-latest.ts";
import { isOtherPerson } from "#www/state/sync/local-settings.ts";
import { startBackgroundJobs } from "#www/state/sync/start-background-jobs.ts";
import type { AppStore } from "#www/state/types.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import { authReloadLoop } from "./auth-reload-loop-instance.ts";
import { refreshUserWeekly } from "./refresh-user-weekly.ts";

/** Brings the store up to date whenever the connection becomes usable. */
export function wireConnection(store: AppStore): void {
  // Turns true after a bootstrap that ended synchronized, so one that fell short is repeated in
  // full the next time the connection is ready.
  let hasSynchronized = false;

  transport.onStatusChanged.addListener(status => {
    if (status === TransportStatus.CLOSED) appController.setState("offline");
  });

  const synchronize = async (user: WhoamiUser) => {
    if (hasSynchronized) {
      await store.dispatch(resynchronize(user));
      if (appController.isSynchronized) void store.dispatch(forgetLostChats());
      return;
    }
    await store.dispatch(bootstrapLatest(user));
    if (!appController.isSynchronized) return;
    hasSynchronized = true;
    // The sign-in has proved to work, so a later failure counts as a first one again.
    authReloadLoop.reset();
  };

  transport.onReady.addListener(user => {
    // Read before synchronize can change it: the check for the background jobs further down needs
    // the value from before.
    const { authId } = store.getState();
    if (authId && authId !== user.guid) {
      reloadOnUserChanged("onReadyTransportListener");
      return;
    }
    if (!authId && isOtherPerson(user.guid)) {
      // The window comes back without anything of the person before, and only then loads what belongs to this one.
      requestLogin({ source: "web_messenger__other_person" });
      return;
    }
    appController.setState("synchronizing");
    void synchronize(user);
    // A page that already had its user is reconnecting, and its jobs are not started a second
    // time.
    if (!authId) void store.dispatch(startBackgroundJobs(user));
    void store.dispatch(refreshUserWeekly(user.guid));
  });
}
