import type { AppStore } from "./types.ts";

let current: AppStore | undefined;

export function setAppStore(store: AppStore | undefined): void {
  current = store;
}

/** The one store, for code that no component calls. */
export function getAppStore(): AppStore {
  if (!current) throw new Error("Undefined store");
  return current;
}
