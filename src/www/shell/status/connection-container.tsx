/*
 * Combines the transport's status with the auto-reconnect countdown and hands both to the status
 * bar as one state object. A retry from the bar opens the transport as a user action.
 */
import { useSignalValue } from "#www/foundations/react/signal-hooks.ts";
import { useRemainingWait } from "#www/foundations/react/use-remaining-wait.ts";
import { autoReconnect } from "#www/transport/proxy/start-auto-reconnect.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { useTransportStatus } from "#www/transport/proxy/use-transport-status.ts";
import { ConnectionStatusBar } from "./connection-status-bar.tsx";

const noWait = { timeout: 0, startedAt: 0 };

/** Says why there is no connection and what happens next; nothing while there is one. */
export function ConnectionContainer() {
  const { status, isReady, lastCloseCode: closeCode } = useTransportStatus();
  const countdown = useSignalValue(autoReconnect.onCountdownChanged, () => autoReconnect.countdown, []);
  // Hooks run before the early return below, so the wait hook needs numbers even without a
  // countdown; hasTimer still tells the two cases apart.
  const { timeout, startedAt } = countdown ?? noWait;
  // Milliseconds, rounded up for the bar: 4200 left reads as 5 seconds.
  const remaining = useRemainingWait({ waitForMs: timeout, startTimestamp: startedAt }, 1000);
  if (isReady) return null;
  return (
    <ConnectionStatusBar
      state={{
        status,
        closeCode,
        secondsLeft: Math.ceil(remaining / 1000),
        hasTimer: countdown !== undefined,
      }}
      onRetry={() => void transport.open({ userAction: true })}
    />
  );
}
