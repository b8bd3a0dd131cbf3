import type { WhoamiUser } from "#www/chats/model/user-record.ts";

/** What the connection needs of the modules built on it. */
export interface TransportPorts {
  /** The user whom the last connection confirmed. */
  getKnownUser(): WhoamiUser | undefined;
}

/** Filled once at start, before the first connection. */
export const transportPorts: TransportPorts = {
  getKnownUser: () => undefined,
};

export function setTransportPorts(ports: Partial<TransportPorts>): void {
  Object.assign(transportPorts, ports);
}
