import { unauthorizedCloseCode } from "#shared/protocol/push-frame.ts";
import { nameOfValue } from "./name-of-value.ts";

/** Why a connection ended. The client's own codes label closes for its logic and never go on the wire. */
export const CloseCode = {
  /** The network or an HTTP step failed. */
  NETWORK_ERROR: -1,
  NORMAL: 1000,
  OFFLINE: 4001,
  /** The socket, the first ping or the subscription did not come in time, or pings stopped. */
  CONNECTING_TIMEOUT: 4002,
  /** The backend did not react to the user's presence. */
  HEARTBEAT_TIMEOUT: 4003,
  /** The connection stands but is of no use. */
  CONNECTION_DIED: 4004,
  /** Closed for good: only the user or the application opens again. */
  STOP: 4005,
  NOT_INTERNAL_NETWORK: 4007,
  PELLUN_ERROR: 4400,
  UNAUTHORIZED: unauthorizedCloseCode,
  PELLUN_INTERNAL_ERROR: 4500,
} as const;

/** Servers and networks may close with a code of their own, so a close code is any number. */
export const getCloseCodeName = (code: number): string | undefined => nameOfValue(CloseCode, code);
