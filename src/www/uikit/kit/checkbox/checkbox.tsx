/*
 * Draws a check box from an svg mark and a native input inside one label, with the state supplied
 * by the caller.
 */
import type { InputHTMLAttributes, Ref } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import "./checkbox.css";

const block = uiBlock("checkbox");

/**
 * `type` is fixed, so callers cannot pass it. The empty `onChange` is a default that keeps React
 * from warning about `checked` without a handler. `disabled` becomes a class and `aria-disabled`,
 * not the native attribute.
 */
export type CheckboxProps = Omit<InputHTMLAttributes<HTMLInputElement>, "type"> &
  Props<{ ref?: Ref<HTMLInputElement> }>;

/** The check box of picker rows: it shows the state that its row keeps. */
export const Checkbox = ({ checked = false, disabled = false, ...rest }: CheckboxProps) => (
  <label className={block({ checked, disabled })}>
    <svg className={block("checkmark")} width="20" height="20" viewBox="0 0 20 20" fill="none" aria-hidden="true">
      <path d="M5.5 10.5l3 3l6-7" stroke="currentColor" strokeWidth="2" strokeLinecap="round" strokeLinejoin="round" />
    </svg>
    <input
      onChange={() => {}}
      {...rest}
      type="checkbox"
      autoComplete="off"
      className={block("control")}
      checked={checked}
      aria-disabled={disabled || undefined}
    />
  </label>
);
