/*
 * Adds class names, icon slots and a pending spinner around BaseButton, which handles pressing,
 * focus and the pending state itself.
 */
import type { ReactNode } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { IconContext } from "#www/uikit/design/icons/icon-context.ts";
import { Spinner } from "#www/uikit/kit/loader/spinner.tsx";
import type { Props } from "#www/uikit/props.ts";
import { BaseButton, type BaseButtonProps } from "./base-button.tsx";
import "./design-button.css";

const block = cn("Button");

export type DesignButtonProps = BaseButtonProps &
  Props<{
    view?: "brand" | "neutral" | "neutral-transparent" | "clear" | "danger";
    size?: "sm" | "md" | "lg";
    width?: "max" | "auto";
    /** A button of an icon alone: it needs an accessible name. */
    icon?: ReactNode;
    iconLeft?: ReactNode;
    iconRight?: ReactNode;
  }>;

/**
 * A constant object keeps the context value identical between renders. An icon that resolves its
 * size through useIconSize gets "sm" here unless it is given its own.
 */
const iconSizes = { size: "sm" } as const;

/** The general-purpose button of the design system. */
export function DesignButton({
  view = "neutral",
  size = "md",
  width = "auto",
  icon,
  iconLeft,
  iconRight,
  className,
  children,
  ...rest
}: DesignButtonProps) {
  // An href selects an anchor, though an explicit elementType in the rest props wins. While
  // pending, the anchor stays and BaseButton drops its href. When both icon and iconLeft are
  // given, only icon is drawn.
  return (
    <BaseButton
      elementType={rest.href ? "a" : "button"}
      {...rest}
      className={block({ view, size, width, isIcon: !!icon }, className)}
    >
      <IconContext value={iconSizes}>
        {icon ?? iconLeft}
        {children !== undefined && <span className={block("Text")}>{children}</span>}
        {iconRight}
        {rest.isPending && (
          <span className={block("Spinner")}>
            <Spinner size="xxs" customColor />
          </span>
        )}
      </IconContext>
    </BaseButton>
  );
}
DesignButton.displayName = "Button";
