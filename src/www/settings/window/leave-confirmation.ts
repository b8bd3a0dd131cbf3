import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { getAppStore } from "#www/state/app-store.ts";
import type { ExitConfirm } from "./settings-navigation-context.ts";

/** The dialog may be closed from outside the window's content, so what to ask first is kept here. */
let exitConfirm: ExitConfirm | null = null;

export function setExitConfirm(next: ExitConfirm | null): void {
  exitConfirm = next;
}

export function leaveAfterConfirmation(leave: () => void): void {
  if (!exitConfirm) {
    leave();
    return;
  }
  const { title, subtitle, confirmLabel, cancelLabel } = exitConfirm;
  const onConfirm = () => {
    exitConfirm = null;
    leave();
  };
  getAppStore().dispatch(
    openConfirmPopup({
      head: title,
      children: subtitle,
      confirmText: confirmLabel,
      cancelText: cancelLabel,
      onConfirm,
    }),
  );
}
