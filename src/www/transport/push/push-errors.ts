import { TransportError } from "#shared/errors/transport-error.ts";

/** The push service refused a request before the messenger service saw it. */
export class ProxyStatusError extends TransportError {
  constructor(readonly errorCode: number) {
    super(`Proxy status ${errorCode}`);
  }
}

export class PushErrorOperationError extends TransportError {
  constructor(readonly operation: object) {
    super("Push service error");
  }
}
