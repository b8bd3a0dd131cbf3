import { SettingsChannel } from "#shared/ipc.ts";
import { callMainProcess } from "#www/foundations/ipc/call-main-process.ts";

/** Settings that the shell keeps: autostart, spell checker and the like. */
export interface HostSettingsStore {
  /** The values in the order of the names. */
  getKeys(names: readonly string[]): Promise<unknown[]>;
  setKeys(values: Readonly<Record<string, unknown>>): Promise<void>;
}

export const createHostSettingsStore = (): HostSettingsStore => ({
  async getKeys(names) {
    const values = await callMainProcess(SettingsChannel.GET, [...names]);
    return names.map(name => values[name]);
  },
  async setKeys(values) {
    await callMainProcess(SettingsChannel.SET, { ...values });
  },
});

let store: HostSettingsStore | undefined;

export const getHostSettings = (): HostSettingsStore | undefined => store;

export function setHostSettings(newStore: HostSettingsStore): void {
  store = newStore;
}
