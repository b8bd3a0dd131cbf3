import { useEffect, useState, useSyncExternalStore } from "react";
import { autoReconnect } from "#www/transport/proxy/start-auto-reconnect.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { ConnectionStatusBar } from "./connection-status-bar.tsx";

const subscribeStatus = (notify: () => void) => {
  transport.onStatusChanged.addListener(notify);
  return () => void transport.onStatusChanged.removeListener(notify);
};
const subscribeCountdown = (notify: () => void) => {
  autoReconnect.onCountdownChanged.addListener(notify);
  return () => void autoReconnect.onCountdownChanged.removeListener(notify);
};

const getRemainingSeconds = (): number => {
  const { countdown } = autoReconnect;
  if (!countdown) return 0;
  return Math.max(0, Math.ceil((countdown.startedAt + countdown.timeout - Date.now()) / 1000));
};

/** Seconds to the next attempt, told anew every second. */
function useSecondsLeft(): number {
  const countdown = useSyncExternalStore(subscribeCountdown, () => autoReconnect.countdown);
  const [, tick] = useState(0);
  useEffect(() => {
    if (!countdown) return;
    const timer = setInterval(() => tick(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [countdown]);
  return getRemainingSeconds();
}

/** Says why there is no connection and what happens next; nothing while there is one. */
export function ConnectionContainer() {
  const status = useSyncExternalStore(subscribeStatus, () => transport.status);
  const isReady = useSyncExternalStore(subscribeStatus, () => transport.isReady);
  const secondsLeft = useSecondsLeft();
  if (isReady) return null;
  return (
    <ConnectionStatusBar
      state={{
        status,
        closeCode: transport.lastCloseCode,
        secondsLeft,
        hasTimer: autoReconnect.countdown !== undefined,
      }}
      onRetry={() => void transport.open({ userAction: true })}
    />
  );
}
