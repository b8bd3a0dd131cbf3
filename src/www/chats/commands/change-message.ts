import type { MessageKey } from "#www/chats/model/message-record.ts";
import { proactiveDeleteHandler } from "#www/state/optimistic/proactive-delete-handler.ts";
import { type MessageEdit, proactiveEditHandler } from "#www/state/optimistic/proactive-edit-handler.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Shows the edited message at once, and the old text again when the backend refuses. */
export const editMessage =
  (edit: MessageEdit, done: (error?: unknown) => void): AppThunk<Promise<void>> =>
  () =>
    proactiveEditHandler.edit(edit, done);

/** The message is gone from the list at once, and comes back when the backend refuses. */
export const deleteMessage =
  (key: MessageKey): AppThunk<Promise<void>> =>
  () =>
    proactiveDeleteHandler.remove(key);
