/*
 * Renders a loading indicator: a div with the status role, whose look comes from classes built
 * from its settings.
 */
import type { HTMLAttributes, Ref } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import type { Props } from "#www/uikit/props.ts";
import "./spinner.css";

const block = cn("Spinner");

/**
 * style is left out because the component builds its own from color.
 */
export type DesignSpinnerProps = Omit<HTMLAttributes<HTMLDivElement>, "className" | "style"> &
  Props<{
    size?: "xs" | "sm" | "md" | "lg";
    progress?: boolean;
    position?: "center";
    neuro?: boolean;
    /**
     * Colours the top and left borders; without it no inline style is set.
     */
    color?: string;
    className?: string;
    testId?: string;
    ref?: Ref<HTMLDivElement>;
  }>;

/**
 * A caller can replace the aria-label, which comes before the spread, but not the role's test id
 * or class, which come after.
 */
export const Spinner = ({
  size = "md",
  progress,
  position,
  neuro,
  color,
  className,
  testId = "pav-spinner",
  ...rest
}: DesignSpinnerProps) => (
  <div
    role="status"
    aria-live="polite"
    aria-label="Loading"
    {...rest}
    className={block({ progress, position, size, neuro }, className)}
    style={color ? { borderTopColor: color, borderLeftColor: color } : undefined}
    data-testid={testId}
  />
);
Spinner.displayName = "Spinner";
