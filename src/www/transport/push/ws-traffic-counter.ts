/*
 * Builds a counter that reports each non-empty chunk at once through emit, by its own byte length
 * and not as a running total, with separate channels for the two directions.
 */
import { WsTrafficChannel } from "#shared/ipc.ts";

export interface TrafficCounter {
  addIncoming(data: Uint8Array): void;
  addOutgoing(data: Uint8Array): void;
}

/** Tells the main process how many bytes the connection carries. */
export function createWsTrafficCounter(emit: (channel: string, bytes: number) => void): TrafficCounter {
  const count = (channel: string) => (data: Uint8Array) => {
    if (data.byteLength > 0) emit(channel, data.byteLength);
  };
  return {
    addIncoming: count(WsTrafficChannel.WS_IN_TRAFFIC_COUNTER),
    addOutgoing: count(WsTrafficChannel.WS_OUT_TRAFFIC_COUNTER),
  };
}
