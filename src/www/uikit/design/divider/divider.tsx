/*
 * Draws a horizontal rule whose orientation feeds both the class name and aria-orientation, so the
 * look and what assistive technology announces stay in step.
 */
import type { Ref } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import type { Props } from "#www/uikit/props.ts";
import "./divider.css";

const block = cn("Divider");

type DividerProps = Props<{
  size?: "sm" | "md";
  orientation?: "horizontal" | "vertical";
  className?: string;
  testId?: string;
  ref?: Ref<HTMLHRElement>;
}>;

export const Divider = ({
  size = "md",
  orientation = "horizontal",
  className,
  testId = "pav-divider",
  ref,
}: DividerProps) => (
  <hr
    ref={ref}
    aria-orientation={orientation}
    className={block({ size, orientation }, className)}
    data-testid={testId}
  />
);
Divider.displayName = "Divider";
