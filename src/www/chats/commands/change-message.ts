import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { proactiveDeleteHandler } from "#www/state/optimistic/proactive-delete-handler.ts";
import { type MessageEdit, proactiveEditHandler } from "#www/state/optimistic/proactive-edit-handler.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** Shows the edited message at once, and the old text again when the backend refuses. */
export const editMessage =
  (edit: MessageEdit, done: (error?: unknown) => void): AppThunk<Promise<void>> =>
  () =>
    proactiveEditHandler.edit(edit, done);

/** The message is gone from the list at once. When the backend refuses, it comes back and the user is told. */
export const deleteMessage =
  (key: MessageKey): AppThunk<Promise<void>> =>
  () =>
    proactiveDeleteHandler.remove(key, error => {
      if (error !== undefined) toastService.showError(error, i18n("error.request"));
    });
