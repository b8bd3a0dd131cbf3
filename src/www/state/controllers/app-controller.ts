/*
 * Tracks how far the app and its threads are synchronised, and which user is signed in. State
 * changes go through the setters, which store the new value and then dispatch a signal, and the
 * wait methods listen to those signals. One shared controller is created on load and handed over
 * as the source of the synchronisation state.
 */
import { TaskQueue } from "#shared/async/task-queue.ts";
import { Signal } from "#shared/signal/signal.ts";
import { waitForSignal } from "#shared/signal/signal-utils.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { setSynchronisationSource } from "#www/foundations/connection/synchronisation-state.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";

export type SyncState = "idle" | "synchronizing" | "offline" | "synchronized";

const debug = createDebugLogger("app:controller");

async function waitUntil(signal: Signal<SyncState>, isReached: () => boolean): Promise<void> {
  // The condition is tested before the first wait, so a state already reached resolves without a
  // signal. The loop is needed because the signal also fires for states such as "offline".
  while (!isReached()) await waitForSignal(signal);
}

/** Whether the store is up to date with the backend, and for whom. */
export class AppController {
  state: SyncState = "idle";
  threadsState: SyncState = "idle";
  /** Synchronisations that ended offline since the last success. */
  syncTriesCount = 0;
  user: WhoamiUser | undefined;
  /** Tasks that wait for the first completed synchronisation. */
  readonly queue = new TaskQueue(true);
  readonly onUserUpdated = new Signal<WhoamiUser>();
  readonly onStateChanged = new Signal<SyncState>();
  readonly onThreadsStateChanged = new Signal<SyncState>();
  #initialSync: Promise<void> | undefined;

  get isSynchronized(): boolean {
    return this.state === "synchronized";
  }

  get isThreadsSynchronized(): boolean {
    return this.threadsState === "synchronized";
  }

  setState(state: SyncState): void {
    if (this.state === "synchronizing" && state === "offline") this.syncTriesCount += 1;
    // Only the step from "synchronizing" unlocks the queue and resets the count. Two offline
    // endings and then a success take syncTriesCount through 1, 2 and 0.
    if (this.state === "synchronizing" && state === "synchronized") {
      this.queue.unlock();
      this.syncTriesCount = 0;
    }
    // The field is set before the dispatch, because waiting code reads it again when the signal
    // fires.
    this.state = state;
    this.onStateChanged.dispatch(state);
    if (state === "offline") this.setThreadsState("offline");
  }

  setThreadsState(state: SyncState): void {
    this.threadsState = state;
    this.onThreadsStateChanged.dispatch(state);
  }

  setUser(user: WhoamiUser): void {
    // The same guid with the same version is no change, so listeners are not called.
    if (this.user?.guid === user.guid && this.user.version === user.version) return;
    this.user = user;
    debug("user %s, version %d", user.guid, user.version);
    this.onUserUpdated.dispatch(user);
  }

  waitForInitialAppSync(): Promise<void> {
    // The promise is kept, so once it has resolved it stays resolved, even if the app goes offline
    // later. waitForThreads looks at the current state on each call instead.
    this.#initialSync ??= waitUntil(this.onStateChanged, () => this.isSynchronized);
    return this.#initialSync;
  }

  waitForThreads = (): Promise<void> => waitUntil(this.onThreadsStateChanged, () => this.isThreadsSynchronized);
}

export const appController = new AppController();
setSynchronisationSource(appController);
