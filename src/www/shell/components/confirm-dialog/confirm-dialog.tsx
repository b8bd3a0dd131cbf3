/*
 * Fills the alert dialog shell with a row of one or two buttons: confirm, and cancel if there is a
 * handler for it. The component holds no open state, so closing the dialog is up to whoever owns
 * the callbacks.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ButtonsRow } from "#www/uikit/kit/button/buttons-row.tsx";
import { dialogTabIndexBase } from "#www/uikit/services/focus/keyboard-order.ts";
import { ConfirmBase } from "./confirm-base.tsx";

export interface ConfirmDialogProps {
  head?: ReactNode;
  children?: ReactNode;
  confirmText?: string | undefined;
  cancelText?: string | undefined;
  onConfirm: () => void;
  /**
   * Without it there is no cancel button, and the dialog only asks for acknowledgement.
   */
  onCancel?: (() => void) | undefined;
  confirmButtonExpanded?: boolean | undefined;
  destructive?: boolean | undefined;
  size?: "xs" | "md" | undefined;
  testTag?: string | undefined;
}

export function ConfirmDialog(props: ConfirmDialogProps) {
  const { head, children, onConfirm, onCancel, testTag = "confirm-dialog", size } = props;
  // Cancel stands first in the row, but confirm has the lower tab index, 500 against 501, and so
  // precedes it in keyboard order. Both test tags grow from testTag: the default gives
  // "confirm-dialog-cancel" and "confirm-dialog-ok".
  const footer = (
    <ButtonsRow>
      {onCancel && (
        <Button
          text={props.cancelText ?? i18n("common.cancel")}
          onClick={onCancel}
          tabIndex={dialogTabIndexBase + 501}
          data-test-tag={`${testTag}-cancel`}
        />
      )}
      <Button
        primary
        view={props.destructive ? "danger" : undefined}
        text={props.confirmText ?? i18n("common.ok")}
        onClick={onConfirm}
        expanded={props.confirmButtonExpanded}
        tabIndex={dialogTabIndexBase + 500}
        data-test-tag={`${testTag}-ok`}
      />
    </ButtonsRow>
  );
  return <ConfirmBase title={head} body={children} footer={footer} testTag={testTag} size={size} />;
}
