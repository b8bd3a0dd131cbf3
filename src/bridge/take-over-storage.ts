import { ipcRenderer } from "electron";
import { CommonChannel } from "#shared/ipc.ts";

/** What an earlier release kept for the page, before the page's own code reads its storage. */
export function takeOverStorage(): void {
  const text: unknown = ipcRenderer.sendSync(CommonChannel.MIGRATION_GET_LOCAL_STORAGE_VALUES);
  const values = (typeof text === "string" ? JSON.parse(text) : {}) as Record<string, string>;
  for (const [key, value] of Object.entries(values)) {
    if (localStorage.getItem(key) === null) localStorage.setItem(key, value);
  }
  ipcRenderer.send(CommonChannel.MIGRATION_LOCAL_STORAGE_APPLIED);
}
