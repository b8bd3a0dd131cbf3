import { setConnectionSource } from "#www/foundations/connection/connection-state.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { PellunChannelConfig } from "./auth/pellun-channel-config.ts";
import { ConnectionFailedError } from "./errors/connection-errors.ts";
import { startHeartbeat } from "./presence/start-heartbeat.ts";
import { transport } from "./proxy/transport.ts";
import { PushSocketConnection } from "./push/push-socket-connection.ts";
import { PushSocketService } from "./push/push-socket-service.ts";
import { createWsTrafficCounter } from "./push/ws-traffic-counter.ts";
import { TransportStatus } from "./socket/transport-status.ts";
import { WebSocketTransport } from "./socket/web-socket-transport.ts";

/** Builds the connection with the push service and gives it to the page; `transport.open()` then connects. */
export function createTransportServices(): void {
  const socket = new WebSocketTransport();
  const connection = new PushSocketConnection(socket);
  const trafficCounter = createWsTrafficCounter((type, data) => appEmitter.emit("ipc", { type, data }));
  const config = new PellunChannelConfig();
  const service = new PushSocketService(connection, trafficCounter, config);
  transport.setTransport(service, config, socket);
  startHeartbeat();
  setConnectionSource({
    // The service is ready a moment before the user is confirmed: what starts then would start again on OPEN.
    get isReady() {
      return transport.status === TransportStatus.OPEN;
    },
    onStatusChanged: transport.onStatusChanged,
    createConnectionError: () => transport.createConnectionError(),
    isConnectionError: error => ConnectionFailedError.is(error),
  });
}
