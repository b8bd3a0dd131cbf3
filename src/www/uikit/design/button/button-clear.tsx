/*
 * Renders a native button around a solid close-circle icon and exposes keyboard focus as a data
 * attribute for its stylesheet.
 */
import type { ButtonHTMLAttributes, Ref } from "react";
import { useFocusRing } from "react-aria/useFocusRing";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { CloseCircleIcon } from "#www/uikit/design/icons/icon-family.ts";
import { mergeProps } from "#www/uikit/design/props/merge-props.ts";
import type { Props } from "#www/uikit/props.ts";
import "./button-clear.css";

const block = cn("ButtonClear");

export type ButtonClearProps = ButtonHTMLAttributes<HTMLButtonElement> &
  Props<{ size?: "xs" | "sm"; color?: string; testId?: string; ref?: Ref<HTMLButtonElement> }>;

/** The round button that empties a field or closes a tag. */
export function ButtonClear({ size = "sm", color, className, testId = "pav-button-clear", ...rest }: ButtonClearProps) {
  // Order matters in the attributes below: aria-label stands before the spread, so a caller can
  // replace it, while type stands after, so the button can never submit a surrounding form. The
  // color prop wins over a color inside style.
  const { focusProps, isFocusVisible } = useFocusRing();
  return (
    <button
      aria-label="close"
      {...mergeProps(focusProps, rest)}
      type="button"
      className={block({ size }, className)}
      style={color ? { ...rest.style, color } : rest.style}
      data-focus-visible={isFocusVisible || undefined}
      data-testid={testId}
    >
      <CloseCircleIcon variant="solid" size={size} />
    </button>
  );
}
ButtonClear.displayName = "ButtonClear";
