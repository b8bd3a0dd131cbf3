/*
 * Puts a connection under the control of tests: start installs it as the source and opens it, end
 * takes it away.
 */
import { Signal } from "#shared/signal/signal.ts";
import { setConnectionSource, TransportStatus } from "#www/foundations/connection/connection-state.ts";

const onStatusChanged = new Signal<TransportStatus>();
let isReady = false;

function change(status: TransportStatus): void {
  // Set before the dispatch, so a listener that reads isReady sees the new state.
  isReady = status === TransportStatus.OPEN;
  onStatusChanged.dispatch(status);
}

/** A connection that tests open and drop. */
export const testConnection = {
  start(): void {
    setConnectionSource({
      // A getter, because a plain field would keep the value from the moment of start.
      get isReady() {
        return isReady;
      },
      onStatusChanged,
      createConnectionError: () => new Error("offline"),
      isConnectionError: () => false,
    });
    change(TransportStatus.OPEN);
  },
  open: () => change(TransportStatus.OPEN),
  drop: () => change(TransportStatus.CLOSED),
  end: () => setConnectionSource(undefined),
};
