/*
 * Shows progress as a bar filled to a percentage, with an optional label tied to it. toPercentage
 * turns value and maxValue into the width of the inner element. The outer div takes the caller's
 * other properties, but the progress role and its accessible name sit on the bar inside it.
 */
import { type CSSProperties, type HTMLAttributes, type ReactNode, type Ref, useId } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { Text } from "#www/uikit/design/text/text.tsx";
import type { Props } from "#www/uikit/props.ts";
import { toPercentage } from "./to-percentage.ts";
import "./progress.css";

const block = cn("ProgressBar");

export type ProgressBarProps = Omit<HTMLAttributes<HTMLDivElement>, "className"> &
  Props<{
    /**
     * Counted against maxValue, so with the default maximum of 1 it is a fraction: 0.25 fills 25%.
     * The fill stays between 0 and 100%, as toPercentage clamps the value.
     */
    value?: number;
    /**
     * Has to be above 0, since toPercentage divides by it.
     */
    maxValue?: number;
    timing?: "linear" | "ease";
    label?: ReactNode;
    labelPosition?: "top" | "bottom";
    labelAlign?: "start" | "center" | "end";
    /**
     * Applies to the bar and not to the label. It serves as the minimum width too, which keeps a
     * flex layout from shrinking the bar.
     */
    width?: CSSProperties["width"];
    innerClassname?: string;
    className?: string;
    testId?: string;
    ref?: Ref<HTMLDivElement>;
  }>;

export function ProgressBar({
  value = 0,
  maxValue = 1,
  timing = "linear",
  label,
  labelPosition = "bottom",
  labelAlign = "center",
  width,
  innerClassname,
  className,
  testId = "pav-progress-bar",
  "aria-label": ariaLabel,
  ...rest
}: ProgressBarProps) {
  // Ties the visible label to the bar through aria-labelledby, which takes precedence over
  // aria-label when both are present.
  const labelId = useId();
  return (
    <div {...rest} className={block({ timing, labelPosition }, className)} data-testid={testId}>
      <div
        className={block("Bar")}
        role="progressbar"
        aria-label={ariaLabel}
        aria-labelledby={label ? labelId : undefined}
        aria-valuenow={value}
        aria-valuemax={maxValue}
        style={{ width, minWidth: width }}
      >
        <div
          role="presentation"
          className={block("Inner", {}, innerClassname)}
          style={{ width: `${toPercentage(value, maxValue)}%` }}
        />
      </div>
      {label && (
        <Text
          id={labelId}
          className={block("Label", { align: labelAlign })}
          typography="body-short-md-regular"
          color="secondary"
        >
          {label}
        </Text>
      )}
    </div>
  );
}
ProgressBar.displayName = "ProgressBar";
