import { Signal } from "#shared/signal/signal.ts";

export const TransportStatus = { CLOSED: 0, CONNECTING: 1, OPEN: 2 } as const;
export type TransportStatus = (typeof TransportStatus)[keyof typeof TransportStatus];

/** What retries and jobs need to know of the connection; the transport provides it at start. */
export interface ConnectionSource {
  /** Open, and the backend has confirmed the user. */
  readonly isReady: boolean;
  readonly onStatusChanged: Signal<TransportStatus>;
  createConnectionError(): Error;
  /** The request failed because the connection is gone: it waits for the next one. */
  isConnectionError(error: unknown): boolean;
}

let source: ConnectionSource | undefined;

export const connectionState = {
  onStatusChanged: new Signal<TransportStatus>(),
  get isReady(): boolean {
    return source?.isReady ?? false;
  },
  createConnectionError: (): Error => source?.createConnectionError() ?? new Error("There is no connection"),
  isConnectionError: (error: unknown): boolean => source?.isConnectionError(error) ?? false,
};

const forwardStatus = (status: TransportStatus) => connectionState.onStatusChanged.dispatch(status);

export function setConnectionSource(newSource: ConnectionSource | undefined): void {
  source?.onStatusChanged.removeListener(forwardStatus);
  source = newSource;
  source?.onStatusChanged.addListener(forwardStatus);
}
