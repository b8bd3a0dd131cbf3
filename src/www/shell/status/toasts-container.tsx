/*
 * Keeps the list of toasts and draws a view for each. A new toast from the service hides those
 * before it and joins the list, while a signal without a toast hides them all. Each view then
 * reports back by its id, first to be marked as hidden and then to be dropped from the list, which
 * unmounts it.
 */
import { useCallback, useState } from "react";
import { useSignalCallback } from "#www/foundations/react/signal-hooks.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { addToast, hideToast, hideToasts, removeToast, type ShownToast } from "./toast-list.ts";
import { ToastView } from "./toast-view.tsx";

const selectLightboxVisible = (state: RootState) => state.lightbox.visible;

/** Shows one notice at a time; the one before plays its way out. */
export function ToastsContainer() {
  const [toasts, setToasts] = useState<ShownToast[]>([]);
  const isLightboxOpen = useShallowSelector(selectLightboxVisible);

  // The list is changed through updater functions, so a callback kept from the first render still
  // works on the latest list.
  useSignalCallback(
    toastService.onNewToast,
    toast => setToasts(shown => (toast ? addToast(shown, toast) : hideToasts(shown))),
    [],
  );

  // Both handlers must keep their identity: the timer effect of the view depends on them, and a
  // new function per render would start the exit timer anew.
  const handleBeforeClose = useCallback((id: string) => setToasts(shown => hideToast(shown, id)), []);
  const handleClose = useCallback((id: string) => setToasts(shown => removeToast(shown, id)), []);

  // Over dialogs too, and out of what they hide from screen readers.
  return (
    <div className={appBlock("toasts")()}>
      {toasts.map(toast => (
        <ToastView
          key={toast.id}
          {...toast}
          gap={toast.anchor !== "meeting" && (toast.indentLeft ?? !isLightboxOpen) ? "left" : undefined}
          onBeforeClose={handleBeforeClose}
          onClose={handleClose}
        />
      ))}
    </div>
  );
}
