/*
 * Renders a label element whose text, optional star and optional hint button sit together in one
 * Text. Native attributes such as htmlFor go to the label element itself, while the test id goes
 * to the Text and is the stem of the ids for the star, tooltip and button.
 */
import type { LabelHTMLAttributes, ReactNode, Ref } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { BaseButton } from "#www/uikit/design/button/base-button.tsx";
import { InfoIcon } from "#www/uikit/design/icons/icon-family.ts";
import { Text } from "#www/uikit/design/text/text.tsx";
import { TooltipTrigger } from "#www/uikit/design/tooltip/tooltip-trigger.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./label.css";

const block = cn("Label");

export type LabelProps = Omit<LabelHTMLAttributes<HTMLLabelElement>, "className"> &
  Props<{
    /** Explained by a small button beside the label. */
    labelHint?: ReactNode;
    /**
     * Draws the star and nothing more; the control itself is not told that it is required.
     */
    required?: boolean;
    /**
     * Changes just the colour of the text; the hint button stays in place.
     */
    isDisabled?: boolean;
    view?: "default";
    size?: "sm" | "md";
    className?: string;
    /**
     * With the default, the star is found as pav-label-required and the button as pav-label-info.
     */
    testId?: string;
    ref?: Ref<HTMLLabelElement>;
  }>;

export function Label({
  children,
  labelHint,
  required,
  isDisabled = false,
  view = "default",
  size = "md",
  className,
  testId = "pav-label",
  ...rest
}: LabelProps) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the caller names the control
    <label {...rest} className={block({ view, size }, className)}>
      <Text typography="body-md-medium" color={isDisabled ? "disabled" : "primary"} testId={testId}>
        {children}
        {required && (
          <Text
            typography="caption-md-medium"
            color="feedback-danger"
            className={block("Required")}
            testId={`${testId}-required`}
          >
            *
          </Text>
        )}
        {labelHint && (
          <TooltipTrigger content={labelHint} testId={`${testId}-tooltip`}>
            <BaseButton className={block("Info")} aria-label="info" testId={`${testId}-info`}>
              <InfoIcon variant="outline" size="xs" />
            </BaseButton>
          </TooltipTrigger>
        )}
      </Text>
    </label>
  );
}
Label.displayName = "Label";
