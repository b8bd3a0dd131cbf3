/*
 * Builds the close guard that a form dialog gives the modals manager. The guard either answers at
 * once or puts a confirm popup in between, and its only answer from here is `proceed(true)`.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { getAppStore } from "#www/state/app-store.ts";
import type { FormModel } from "#www/uikit/services/forms/form-model.ts";
import type { ModalEntry } from "#www/uikit/services/modals/modals-manager.ts";

/** Keeps a dialog open whose form was filled in and not sent, unless the user means it. */
export const askBeforeLosing =
  <Form extends object>(model: FormModel<Form>, titleKey: string): NonNullable<ModalEntry["onBeforeClose"]> =>
  (_isNested, proceed) => {
    // `accepted` lets a form that was sent successfully close without the question, even while it
    // still differs from its start.
    if (!model.dirty || model.accepted) {
      proceed(true);
      return;
    }
    getAppStore().dispatch(
      openConfirmPopup({
        head: i18n(titleKey),
        children: i18n("card.cancel_chat_warn_message"),
        confirmText: i18n("card.cancel"),
        cancelText: i18n("card.dont_cancel"),
        // The confirm button is the one path from the popup to `proceed`; cancelling has no
        // handler here.
        onConfirm: () => proceed(true),
      }),
    );
  };
