/*
 * Builds the hooks that follow a run of a job and can pause, cancel or log it. A provider is
 * called with the schedule and returns a hook with its own state for that run. The condition hooks
 * watch a source from onScheduled until onCompleted and translate its changes into pause and
 * resume, each under its own name, so that several conditions can hold up one schedule
 * independently.
 */
import { connectionState, TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { synchronisationState } from "#www/foundations/connection/synchronisation-state.ts";
import { isDocumentVisible } from "#www/foundations/dom/document-state.ts";
import type { DebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import type { HookProvider } from "./timeout-schedule.ts";

interface Condition {
  name: string;
  reason: string;
  holds: () => boolean;
  watch: (listener: () => void) => () => void;
}

/** Pauses a job while the condition does not hold. */
const conditionProvider =
  ({ name, reason, holds, watch }: Condition) =>
  (resumeImmediately = false): HookProvider =>
  schedule => {
    // The last known answer belongs to this run alone, as the provider is called anew for each
    // schedule.
    let held = holds();
    let unwatch: (() => void) | undefined;
    const handleChange = () => {
      // A source may notify without a change of the answer. Resuming a second time would start the
      // delay over, so only a real flip passes.
      if (held === holds()) return;
      held = !held;
      if (held) schedule.resume(name, resumeImmediately);
      else schedule.pause(name, reason);
    };
    return {
      onScheduled() {
        // A condition that fails at the outset sends no change, so the pause has to be made here.
        if (!held) schedule.pause(name, reason);
        unwatch = watch(handleChange);
      },
      // A run whose token was cancelled beforehand completes without onScheduled, and then there
      // is nothing to unwatch.
      onCompleted: () => unwatch?.(),
    };
  };

/**
 * Hooks are called in the order of the providers, so a logger placed first notes the scheduling
 * before a later condition pauses the run. With no providers the result is a hook that does
 * nothing.
 */
const combine = (...providers: HookProvider[]): HookProvider => {
  const [first, ...others] = providers;
  if (first && others.length === 0) return first;
  return schedule => {
    const hooks = providers.map(provider => provider(schedule));
    return {
      onScheduled: () => hooks.forEach(hook => void hook.onScheduled()),
      onCompleted: canceled => hooks.forEach(hook => void hook.onCompleted(canceled)),
      onPaused: reason => hooks.forEach(hook => void hook.onPaused?.(reason)),
      onResumed: () => hooks.forEach(hook => void hook.onResumed?.()),
    };
  };
};

/**
 * Ends the job instead of pausing it: cancelling the schedule also cancels the job's token, so no
 * later run is planned.
 */
const cancelInOffline: HookProvider = schedule => {
  const handleStatus = (status: TransportStatus) => {
    if (status === TransportStatus.CLOSED) schedule.cancel();
  };
  return {
    onScheduled() {
      // Without a ready connection the run is cancelled at once, with no wait for a status.
      if (connectionState.isReady) connectionState.onStatusChanged.addListener(handleStatus);
      else schedule.cancel();
    },
    onCompleted: () => void connectionState.onStatusChanged.removeListener(handleStatus),
  };
};

const watchSignal =
  (signal: { addListener(listener: () => void): unknown; removeListener(listener: () => void): unknown }) =>
  (listener: () => void) => {
    signal.addListener(listener);
    return () => void signal.removeListener(listener);
  };

export const scheduleHooks = {
  combine,
  cancelInOffline,
  loggerHookProvider:
    (log: DebugLogger): HookProvider =>
    ({ timeout }) => ({
      onScheduled: () => log("scheduled %d", timeout),
      onCompleted: canceled => log(canceled ? "canceled" : "completed"),
      onPaused: (reason = "") => log(`paused [${reason}]`),
      onResumed: () => log("resumed"),
    }),
  // The callback is called for a canceled run, not for one that went through.
  onCancel:
    (callback: () => void): HookProvider =>
    () => ({
      onScheduled() {},
      onCompleted(canceled) {
        if (canceled) callback();
      },
    }),
  onlineHookProvider: conditionProvider({
    name: "onlineHookProvider",
    reason: "offline",
    // Read through a function, so that each check sees the current state and not the one at
    // import.
    holds: () => connectionState.isReady,
    watch: watchSignal(connectionState.onStatusChanged),
  }),
  synchronizedHookProvider: conditionProvider({
    name: "synchronizedHookProvider",
    reason: "not synchronized",
    holds: () => synchronisationState.isSynchronized,
    watch: watchSignal(synchronisationState.onStateChanged),
  }),
  threadsSynchronizedHookProvider: conditionProvider({
    name: "threadsSynchronizedHookProvider",
    reason: "threads not synchronized",
    holds: () => synchronisationState.isThreadsSynchronized,
    watch: watchSignal(synchronisationState.onThreadsStateChanged),
  }),
  visibilityHookProvider: conditionProvider({
    name: "visibilityHookProvider",
    reason: "document visibility state is hidden",
    holds: isDocumentVisible,
    watch: listener => {
      document.addEventListener("visibilitychange", listener);
      return () => document.removeEventListener("visibilitychange", listener);
    },
  }),
};
