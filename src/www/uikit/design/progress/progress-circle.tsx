/*
 * Draws progress as an svg ring of two circles on the same centre. The percentage goes to the
 * stylesheet as the custom property --progress and to assistive technology as text; an
 * indeterminate ring gets no number either way.
 */
import type { CSSProperties, Ref, SVGProps } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import type { Props } from "#www/uikit/props.ts";
import { toPercentage } from "./to-percentage.ts";
import "./progress.css";

const block = cn("ProgressCircle");

export type ProgressCircleProps = Omit<SVGProps<SVGSVGElement>, "ref" | "className"> &
  Props<{
    value?: number;
    maxValue?: number;
    size?: "sm" | "md" | "lg";
    indeterminate?: boolean;
    className?: string;
    testId?: string;
    ref?: Ref<SVGSVGElement>;
  }>;

export function ProgressCircle({
  value = 0,
  maxValue = 1,
  size = "md",
  indeterminate = false,
  style,
  className,
  testId = "pav-progress-circle",
  ...rest
}: ProgressCircleProps) {
  const percentage = toPercentage(value, maxValue);
  // Leaving out aria-valuenow is how ARIA marks progress of unknown extent. Otherwise a value of 1
  // out of 3 reads "Loading: 33.33%".
  const progress = indeterminate
    ? { "aria-valuetext": "Loading" }
    : { "aria-valuenow": value, "aria-valuemax": maxValue, "aria-valuetext": `Loading: ${percentage}%` };
  // A pathLength of 100 makes the circumference count as 100 units, so lengths along the stroke
  // can be given in percent. The cast is needed because CSSProperties has no custom properties.
  return (
    <svg
      viewBox="0 0 24 24"
      role="progressbar"
      aria-live="polite"
      aria-label="Loading"
      {...progress}
      {...rest}
      className={block({ size, indeterminate }, className)}
      style={indeterminate ? style : ({ ...style, "--progress": percentage } as CSSProperties)}
      data-testid={testId}
    >
      <circle className={block("Bg")} cx="12" cy="12" r="10" pathLength="100" />
      <circle className={block("Fg")} cx="12" cy="12" r="10" pathLength="100" />
    </svg>
  );
}
ProgressCircle.displayName = "ProgressCircle";
