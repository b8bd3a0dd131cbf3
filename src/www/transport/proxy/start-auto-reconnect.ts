import { AutoReconnect } from "./auto-reconnect.ts";
import { transport } from "./transport.ts";

/** Holds the countdown that the connection bar shows. */
export const autoReconnect = new AutoReconnect(transport);

export const startAutoReconnect = (getFailedSyncCount: () => number): void => autoReconnect.start(getFailedSyncCount);
