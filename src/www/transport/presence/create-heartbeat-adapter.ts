import { CommitStatus } from "#shared/protocol/status.ts";
import { HeartbeatAppState } from "#shared/protocol/wire-enums.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isBrowserTestRun } from "#www/foundations/page/environment.ts";
import type { MessengerApi } from "#www/transport/messenger-api/create-messenger-api.ts";
import { transportPorts } from "#www/transport/ports.ts";
import type { TransportProxy } from "#www/transport/proxy/transport-proxy.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import type { HeartbeatAdapter } from "./heartbeat-monitor.ts";

type Connection = Pick<TransportProxy, "close">;

/** A pulse is a message to the backend; without a reaction the connection is given up. */
export function createHeartbeatAdapter(
  messengerApi: Pick<MessengerApi, "sendHeartbeat">,
  transport: Connection,
): HeartbeatAdapter {
  if (isBrowserTestRun()) return { onPulse: () => {}, onTimeout: () => {} };
  return {
    async onPulse({ forceTouch, touch }) {
      const state = transportPorts.isWindowActive() ? HeartbeatAppState.FOREGROUND : HeartbeatAppState.BACKGROUND;
      try {
        const { status } = await messengerApi.sendHeartbeat(state);
        // A committed pulse comes back as an event: that is the sign of life.
        if (forceTouch || status !== CommitStatus.FULLY_COMMITTED) touch();
      } catch (error) {
        touch();
        logAppError(error, { source: "backend", sourceMethod: "sendHeartbeat:catch" });
      }
    },
    onTimeout: () => transport.close(CloseCode.HEARTBEAT_TIMEOUT, "alive controller"),
  };
}
