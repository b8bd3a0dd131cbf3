/*
 * Draws the tooltip's box inside React Aria's positioned layer. The layer carries placement,
 * maximum width and test id, while the inner root carries the variant, the colors and the owner's
 * class. Since the layer is rendered in a portal, it leaves the DOM subtree of its theme scope,
 * but React context still reaches it; the theme's class is read from there and put on the root
 * again.
 */
import type { CSSProperties, ReactNode, Ref } from "react";
import { Tooltip as AriaTooltip, type TooltipProps as AriaTooltipProps } from "react-aria-components";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { useThemeContext } from "#www/uikit/design/theme/theme-context.ts";
import { wrapWithClassName } from "#www/uikit/design/theme/wrap-with-class-name.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./tooltip.css";

const block = cn("Tooltip");

/**
 * React Aria's own children, className and style may be functions of its render state; they are
 * replaced by plain ones here, and slot gets another meaning, a node below the text.
 */
export type TooltipProps = Omit<AriaTooltipProps, "children" | "className" | "style" | "slot"> &
  Props<{
    /** The bold first line. */
    title?: ReactNode;
    children?: ReactNode;
    /** Below the text. */
    slot?: ReactNode;
    variant?: "contrast" | "colored";
    /** For "colored". */
    containerColor?: string;
    titleColor?: string;
    bodyColor?: string;
    maxWidth?: number;
    className?: string;
    testId?: string;
    ref?: Ref<HTMLDivElement>;
  }>;

/** A short text beside the element that it explains. */
export function Tooltip({
  title,
  children,
  slot,
  variant = "contrast",
  containerColor,
  titleColor,
  bodyColor,
  maxWidth = 320,
  offset = 4,
  className,
  testId = "pav-tooltip",
  ...rest
}: TooltipProps) {
  // Without a provider this is the empty default, and the root then keeps only its own classes.
  const { themeClassName } = useThemeContext();
  // The stylesheet receives the colors as custom properties. React leaves out those that are
  // undefined, so a color that is not given is simply not set. The cast is needed because
  // CSSProperties does not know custom names.
  const colors = {
    "--pav-tooltip-container-color": containerColor,
    "--pav-tooltip-title-color": titleColor,
    "--pav-tooltip-body-color": bodyColor,
  } as CSSProperties;
  // The spread comes first, so the layer's class, style and test id cannot be replaced through it.
  // With no wrapper given, wrapWithClassName adds the theme's class to the root itself by cloning
  // it, without one more element around it.
  return (
    <AriaTooltip {...rest} offset={offset} className={block("Layer")} style={{ maxWidth }} data-testid={testId}>
      {wrapWithClassName(
        <div className={block("Root", { variant }, className)} style={variant === "colored" ? colors : undefined}>
          <div className={block("Body")}>
            {title && <div className={block("Title")}>{title}</div>}
            {children}
          </div>
          {slot && <div className={block("Slot")}>{slot}</div>}
        </div>,
        undefined,
        themeClassName,
      )}
    </AriaTooltip>
  );
}
Tooltip.displayName = "Tooltip";
