import type { Attachment } from "#www/chats/model/shared-media.ts";

/** Files that the backend does not have yet, by the id of their message and in the order of its content. */
export const waitingFiles = new Map<string, readonly Attachment[]>();
