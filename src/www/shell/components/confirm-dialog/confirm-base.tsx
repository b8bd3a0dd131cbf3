/*
 * Renders the shell of a modal alert dialog inside a focus trap, with optional title, body and
 * footer. The trap hands its ref to the dialog element. Title and body are tied to that element by
 * generated ids, which makes them its accessible name and description.
 */
import { type ReactNode, useId } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { FocusTrap } from "#www/uikit/services/focus/focus-trap.tsx";
import { dialogTabIndexBase } from "#www/uikit/services/focus/keyboard-order.ts";
import "./confirm-base.css";

const block = appBlock("confirm-base");

interface ConfirmBaseProps {
  title?: ReactNode;
  body?: ReactNode;
  footer?: ReactNode;
  size?: "xs" | "md" | undefined;
  testTag?: string | undefined;
  className?: string | undefined;
}

export function ConfirmBase({ title, body, footer, size = "xs", testTag, className }: ConfirmBaseProps) {
  // Unique to each instance, so two dialogs on one page do not share title or body ids.
  const id = useId();
  // The label attributes are set only when their target is rendered. The dialog's own tab index,
  // base + 1000, lies above the base + 500 and + 501 of ConfirmDialog's buttons, so in ascending
  // order they come first.
  return (
    <FocusTrap baseTabIndex={dialogTabIndexBase}>
      {ref => (
        <div
          ref={ref}
          className={block({ size }).mix(className)}
          tabIndex={dialogTabIndexBase + 1000}
          role="alertdialog"
          aria-modal="true"
          aria-labelledby={title ? `${id}title` : undefined}
          aria-describedby={body ? `${id}body` : undefined}
          data-focus-skip=""
          data-test-tag={testTag}
        >
          {title && (
            <p className={block("title")} id={`${id}title`}>
              {title}
            </p>
          )}
          {body && (
            <div className={block("body", { "with-head": Boolean(title) })} id={`${id}body`}>
              {body}
            </div>
          )}
          {footer}
        </div>
      )}
    </FocusTrap>
  );
}
