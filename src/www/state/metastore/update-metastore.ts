/*
 * Runs the index updaters one after another over a state that a dispatch has produced. They pass
 * on results through the state and through `$feedback`: the threads step, for example, adds to the
 * changed chats that the unread counters then go through.
 */
import type { MetastoreUpdater } from "./metastore-update.ts";
import { updateChatOrder } from "./update-chat-order.ts";
import { updateFolderContents, updateFolderMetadata } from "./update-folders.ts";
import { updateMentions } from "./update-mentions.ts";
import { updateMutings } from "./update-mutings.ts";
import { updateThreads } from "./update-threads.ts";
import { updateUnreadCounters } from "./update-unread-counters.ts";

/** Each index may read those before it. */
const updaters: readonly MetastoreUpdater[] = [
  updateMutings,
  updateThreads,
  updateFolderMetadata,
  updateUnreadCounters,
  updateMentions,
  updateChatOrder,
  updateFolderContents,
];

export const updateMetastore: MetastoreUpdater = (after, before, action) =>
  after === before ? after : updaters.reduce((state, update) => update(state, before, action), after);
