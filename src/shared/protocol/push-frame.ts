/** Kind of a binary frame, its first byte. */
export const PushFrameType = { PUSH: 1, PROXY_STATUS: 2, DATA: 3 } as const;
export type PushFrameType = (typeof PushFrameType)[keyof typeof PushFrameType];

/** Header fields of the frames that the server sends, in the order in which they stand. */
export const pushFrameHeaders = {
  [PushFrameType.PUSH]: ["service"],
  [PushFrameType.PROXY_STATUS]: ["reqId", "errorCode"],
  [PushFrameType.DATA]: ["reqId"],
} as const;

/** Header fields of the one frame that the client sends: a request. */
export const requestFrameHeader = ["serviceIndex", "reqId", "method"] as const;

/** Bytes before the JSON text of every payload: the first has this value, the others are 0. */
export const payloadHeaderLength = 12;
export const payloadHeaderMark = 5;

export const ProxyStatusCode = { SUCCESS: 0, BACKEND_NOT_FOUND: 1, INTERNAL: 2 } as const;
export type ProxyStatusCode = (typeof ProxyStatusCode)[keyof typeof ProxyStatusCode];

/** Reasons that the push service gives when it closes a socket as unauthorised. */
export const PushCloseReason = {
  BAD_SIGN: "bad_sign",
  COOKIE_AUTH_FAILED: "cookie_auth_failed",
  NO_CREDENTIALS: "no_credentials",
} as const;
export type PushCloseReason = (typeof PushCloseReason)[keyof typeof PushCloseReason];

/** Close code of the push service for a refused session. */
export const unauthorizedCloseCode = 4401;

/** Text messages of the push service. */
export type PushOperation =
  | { operation: "ping"; "server-interval-sec"?: number }
  | { operation: "subscribed"; service: string; "subscription-id": string }
  | { operation: "unsubscribe"; service: string; message?: string }
  | { operation: "pellunws-error"; [detail: string]: unknown };
