import type { FlagValues, PageParameters } from "./page-parameters.ts";

export type IpcListener = (event: undefined, ...args: unknown[]) => void;

/** A page's only road to the main process. Channels outside the catalogue have no effect. */
export interface IpcBridge {
  on(channel: string, listener: IpcListener): void;
  send(channel: string, ...args: unknown[]): void;
  invoke(channel: string, ...args: unknown[]): Promise<unknown>;
  removeListener(channel: string, listener: IpcListener): void;
}

/** The read-only properties that the bridge script puts on every page's window. */
export interface WindowBridge {
  bridgeGlobalParams: PageParameters;
  platform: string;
  lang?: string;
  deviceId: string;
  debugPackage?: (namespace: string) => (...args: unknown[]) => void;
  flags: FlagValues;
  ipcBridge: IpcBridge;
}
