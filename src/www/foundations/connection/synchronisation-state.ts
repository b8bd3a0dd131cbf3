import { Signal } from "#shared/signal/signal.ts";

/** What jobs need to know of the synchronisation; the state module provides it at start. */
export interface SynchronisationSource {
  readonly isSynchronized: boolean;
  readonly onStateChanged: Signal<string>;
  readonly isThreadsSynchronized: boolean;
  readonly onThreadsStateChanged: Signal<string>;
}

let source: SynchronisationSource | undefined;

export const synchronisationState = {
  onStateChanged: new Signal<string>(),
  onThreadsStateChanged: new Signal<string>(),
  get isSynchronized(): boolean {
    return source?.isSynchronized ?? false;
  },
  get isThreadsSynchronized(): boolean {
    return source?.isThreadsSynchronized ?? false;
  },
};

const forwardState = (state: string) => synchronisationState.onStateChanged.dispatch(state);
const forwardThreadsState = (state: string) => synchronisationState.onThreadsStateChanged.dispatch(state);

export function setSynchronisationSource(newSource: SynchronisationSource | undefined): void {
  source?.onStateChanged.removeListener(forwardState);
  source?.onThreadsStateChanged.removeListener(forwardThreadsState);
  source = newSource;
  source?.onStateChanged.addListener(forwardState);
  source?.onThreadsStateChanged.addListener(forwardThreadsState);
}
