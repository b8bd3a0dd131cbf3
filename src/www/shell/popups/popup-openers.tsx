/*
 * Builds the thunks for the common kinds of popup on top of openPopup and showPopup: context menu,
 * confirmation, alert and tooltip. An alert is a confirmation with fewer parts, so both share the
 * same way of closing. The dialogs have no anchor and go through showPopup, while the menu and the
 * tooltip are placed at their element or point.
 */
import type { MouseEvent, ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { ConfirmDialog } from "#www/shell/components/confirm-dialog/confirm-dialog.tsx";
import { popupActions } from "#www/state/slices/popup.ts";
import type { AppThunk } from "#www/state/types.ts";
import { openPopup, showPopup } from "./open-popup.ts";
import { isPopupVisible } from "./popup-selectors.ts";
import type { PopupDescriptor } from "./popup-types.ts";
import { TooltipText, tooltipPopup } from "./tooltip-text.tsx";

/**
 * Only three fields are asked for, so a caller can pass a plain object instead of a real mouse
 * event.
 */
type MenuEvent = Pick<MouseEvent<Element>, "clientX" | "clientY" | "currentTarget">;

/** Opens the descriptor as a menu where the pointer, or the element asked by key, is. */
export function openContextMenu<Props extends object>(
  descriptor: PopupDescriptor<Props>,
  { clientX, clientY, currentTarget }: MenuEvent,
): AppThunk {
  // The position decides the place; the anchor still serves as a source for the theme.
  return openPopup(descriptor, {
    anchor: currentTarget,
    contextMenuTarget: currentTarget,
    position: { top: clientY, left: clientX },
  });
}

export interface ConfirmPopupOptions {
  head?: ReactNode;
  children?: ReactNode;
  confirmText?: string | undefined;
  cancelText?: string | undefined;
  onConfirm?: (() => void) | undefined;
  /** Called for every way of closing that is not the confirm button. */
  onCancel?: (() => void) | undefined;
  confirmButtonExpanded?: boolean | undefined;
  withoutCancelButton?: boolean | undefined;
  destructive?: boolean | undefined;
  size?: "xs" | "md" | undefined;
}

export function openConfirmPopup(options: ConfirmPopupOptions): AppThunk {
  return dispatch => {
    // The callbacks are taken out of view, so the dialog gets the wrapped versions and not the
    // caller's own.
    const { onConfirm, onCancel, withoutCancelButton, ...view } = options;
    let isConfirmed = false;
    const close = () => dispatch(popupActions.close());
    const confirm = () => {
      // Set before closing, because onAfterClose reads it later to tell a confirmation from any
      // other way out.
      isConfirmed = true;
      close();
      onConfirm?.();
    };
    dispatch(
      showPopup({
        type: "dialog",
        component: () => (
          <ConfirmDialog {...view} onConfirm={confirm} onCancel={withoutCancelButton ? undefined : close} />
        ),
        // Running here rather than in the cancel button also covers Escape and a press on the
        // overlay.
        onAfterClose: () => {
          if (!isConfirmed) onCancel?.();
        },
      }),
    );
  };
}

export function openAlertPopup(
  title: ReactNode,
  text?: ReactNode,
  { onRetry }: { onRetry?: () => void } = {},
): AppThunk {
  // Without onRetry the dialog gets no cancel handler; with it, the confirm button retries and
  // cancelling becomes possible.
  return openConfirmPopup({
    head: title,
    children: text,
    withoutCancelButton: !onRetry,
    ...(onRetry && { confirmText: i18n("common.retry"), onConfirm: onRetry }),
  });
}

/**
 * The name lets closePopup find this popup without closing another that is open.
 */
export function openTooltipPopup({ text }: { text: string }, element: Element): AppThunk {
  return openPopup(
    { type: "dialog", component: TooltipText, props: { text, target: element }, pivot: "tooltip", name: tooltipPopup },
    element,
  );
}

/** Closes the popup of that name, or whichever is open. */
export function closePopup(name?: string): AppThunk {
  return (dispatch, getState) => {
    // With a name that is not visible nothing is dispatched, so a late call leaves a newer popup
    // open.
    if (name === undefined || isPopupVisible(getState(), name)) dispatch(popupActions.close());
  };
}
