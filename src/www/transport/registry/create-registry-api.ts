import { createBucketMethods } from "./bucket-methods.ts";
import { createPushUserApi } from "./push-user-api.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { createUserMethods } from "./user-methods.ts";

/** The registry API: one method for each operation of the backend. All can be passed around as plain functions. */
export function createRegistryApi(transport: RegistryTransport) {
  return {
    ...createPushUserApi(transport),
    ...createUserMethods(transport),
    ...createBucketMethods(transport),
  };
}

export type RegistryApi = ReturnType<typeof createRegistryApi>;
