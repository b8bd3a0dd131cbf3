/*
 * Builds one flat object out of separate groups of methods, all closed over the same `transport`,
 * so they share its parameters and error handlers. Three entries come straight from the transport;
 * the other methods come from the group factories, each called once here. The groups keep no link
 * to each other: what they have in common goes through the transport.
 */
import { createAccountMethods } from "./account-methods.ts";
import { createBucketMethods } from "./bucket-methods.ts";
import { createChatInfoMethods } from "./chat-info-methods.ts";
import { createChatMethods } from "./chat-methods.ts";
import { createContentMethods } from "./content-methods.ts";
import { createDiskMethods } from "./disk-methods.ts";
import { createMeetingMethods } from "./meeting-methods.ts";
import { createMemberMethods } from "./member-methods.ts";
import { createPushUserApi } from "./push-user-api.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { createSearchMethods } from "./search-methods.ts";
import { createServiceMethods } from "./service-methods.ts";
import { createUploadMethods } from "./upload-methods.ts";
import { createUserMethods } from "./user-methods.ts";

/** The registry API: one method for each operation of the backend. All can be passed around as plain functions. */
export function createRegistryApi(transport: RegistryTransport) {
  // The groups are spread in order, so where two of them define the same name the later one wins
  // silently. A new method needs a name unused in the others.
  return {
    getCancelToken: () => transport.getCancelToken(),
    isCancelled: (error: unknown) => transport.isCancelled(error),
    /** `handler` is called with every failed request; gives a function that ends that. */
    registerErrorHandler: transport.registerErrorHandler.bind(transport),
    ...createPushUserApi(transport),
    ...createUserMethods(transport),
    ...createAccountMethods(transport),
    ...createBucketMethods(transport),
    ...createChatInfoMethods(transport),
    ...createChatMethods(transport),
    ...createMemberMethods(transport),
    ...createSearchMethods(transport),
    ...createUploadMethods(transport),
    ...createDiskMethods(transport),
    ...createContentMethods(transport),
    ...createMeetingMethods(transport),
    ...createServiceMethods(transport),
  };
}

/**
 * Derived from the factory, so a method added to a group appears in the type without a second
 * declaration.
 */
export type RegistryApi = ReturnType<typeof createRegistryApi>;
