/*
 * Draws a spinner as one empty span, with its state passed on as class modifiers. The progressbar
 * role comes only together with a label and only while the spinner is visible, so a hidden one is
 * not exposed as progress.
 */
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import "./loader.css";

const block = uiBlock("spinner");

export type SpinnerSize = "xxs" | "xs" | "s" | "m" | "l";

export type SpinnerProps = Props<{
  visible?: boolean;
  size?: SpinnerSize;
  customColor?: boolean;
  className?: ClassMixin;
  ARIALabel?: string;
}>;

export const Spinner = ({ visible = true, size = "m", customColor = false, className, ARIALabel }: SpinnerProps) => (
  <span
    className={block({ visible, size, customColor }).mix(className)}
    {...(visible && ARIALabel ? { role: "progressbar", "aria-label": ARIALabel } : undefined)}
    aria-live="polite"
  />
);
