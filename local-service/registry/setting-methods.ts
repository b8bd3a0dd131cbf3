import type { RegistryMethods } from "./registry.ts";

/** Flags that the service switches for everybody, beside those that the client has built in. */
export const experimentFlags: Record<string, string> = {};

export const settingMethods: RegistryMethods = {
  get_experiments: () => ({ flags: experimentFlags, testIds: [] }),
  set_push_token: () => ({ logout_token: "local" }),
};
