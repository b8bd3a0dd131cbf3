/*
 * Lays out one settings row: a start slot, the text and the control. It renders an li, so it
 * belongs inside a list.
 */
import type { ReactNode } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import "./settings-row.css";

const block = appBlock("settings-row");

export type SettingsRowProps = Props<{
  label: ReactNode;
  description?: ReactNode;
  startSlot?: ReactNode;
  /** The row's control. */
  children?: ReactNode;
  /** A press on the text acts on this control. */
  controlId?: string;
  /**
   * Only changes the look of the row; whoever passes the control must disable it as well.
   */
  disabled?: boolean;
}>;

export function SettingsRow({ label, description, startSlot, children, controlId, disabled }: SettingsRowProps) {
  // Shared by both wrappers below: a label when there is a controlId, else a plain div.
  const text = (
    <>
      <span className={block("label")}>{label}</span>
      {description && <span className={block("description")}>{description}</span>}
    </>
  );
  return (
    <li className={block({ disabled })}>
      {startSlot}
      {controlId ? (
        <label className={block("text")} htmlFor={controlId}>
          {text}
        </label>
      ) : (
        <div className={block("text")}>{text}</div>
      )}
      {children}
    </li>
  );
}
