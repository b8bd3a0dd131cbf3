/*
 * Puts a replaceable source of synchronisation state behind one lasting object, so that listeners
 * can subscribe before a source is set and stay subscribed when it changes. The flags are read
 * from the source at each access and are false without one.
 */
import { Signal } from "#shared/signal/signal.ts";

interface Changes {
  addListener(listener: () => void): unknown;
  removeListener(listener: () => void): unknown;
}

/** What jobs need to know of the synchronisation; the state module provides it. */
export interface SynchronisationSource {
  readonly isSynchronized: boolean;
  readonly onStateChanged: Changes;
  readonly isThreadsSynchronized: boolean;
  readonly onThreadsStateChanged: Changes;
}

let source: SynchronisationSource | undefined;

export const synchronisationState = {
  onStateChanged: new Signal(),
  onThreadsStateChanged: new Signal(),
  get isSynchronized(): boolean {
    return source?.isSynchronized ?? false;
  },
  get isThreadsSynchronized(): boolean {
    return source?.isThreadsSynchronized ?? false;
  },
};

const forwardState = () => synchronisationState.onStateChanged.dispatch();
const forwardThreadsState = () => synchronisationState.onThreadsStateChanged.dispatch();

/**
 * Setting a source dispatches nothing by itself. The old one is detached first, with the same
 * function objects that were added, or its changes would still come through.
 */
export function setSynchronisationSource(newSource: SynchronisationSource | undefined): void {
  source?.onStateChanged.removeListener(forwardState);
  source?.onThreadsStateChanged.removeListener(forwardThreadsState);
  source = newSource;
  source?.onStateChanged.addListener(forwardState);
  source?.onThreadsStateChanged.addListener(forwardThreadsState);
}
