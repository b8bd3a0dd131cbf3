import type { WhoamiUser } from "#www/chats/model/user-record.ts";

/** What the connection and the backend API need of the modules built on them. */
export interface TransportPorts {
  /** The user whom the last connection confirmed. */
  getKnownUser(): WhoamiUser | undefined;
  /** Whether the page shows what belongs to that user; a new page shows nobody's. */
  isPageOf(guid: string): boolean;
  /** The registry named the user with whom the connection is about to open. */
  setUser(user: WhoamiUser): void;
  /** The language into which a chat's messages are translated. */
  getTranslationLangCode(chatId: string): string | undefined;
  /** Forwarded messages keep the forwards inside them. */
  isNestedForwardsEnabled(): boolean;
  /** The user is at the application's window. */
  isWindowActive(): boolean;
}

/** Filled once at start, before the first connection. */
export const transportPorts: TransportPorts = {
  getKnownUser: () => undefined,
  isPageOf: () => true,
  setUser: () => {},
  getTranslationLangCode: () => undefined,
  isNestedForwardsEnabled: () => false,
  isWindowActive: () => true,
};

export function setTransportPorts(ports: Partial<TransportPorts>): void {
  Object.assign(transportPorts, ports);
}
