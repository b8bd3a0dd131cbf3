/*
 * Draws a badge from three nested spans, which take the elevation, status and slot colours from
 * the outside in. The variant picks a class and an icon. The size picks a class too and, through
 * IconContext, the size offered to the icons inside, children included.
 */
import type { ReactNode } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { type DesignIconSize, IconContext } from "#www/uikit/design/icons/icon-context.ts";
import { MinusIcon, QuestionIcon, TickIcon } from "#www/uikit/design/icons/icon-family.ts";
import type { Props } from "#www/uikit/props.ts";
import "./status.css";

const block = cn("Status");

type Variant = "danger" | "success" | "unknown" | "colored";

export type StatusProps = { variant: Variant } & Props<{
  size?: "xs" | "sm" | "md" | "lg";
  /** Shows the children, or else the icon of the variant. */
  hasSlot?: boolean;
  /**
   * The icon steps in for null and undefined; an empty string or false leaves the slot empty.
   */
  children?: ReactNode;
  /** For "colored". */
  elevationColor?: string;
  statusColor?: string;
  slotColor?: string;
  className?: string;
  testId?: string;
}>;

/**
 * colored has no icon, so without children its slot stays empty.
 */
const icons = { danger: MinusIcon, success: TickIcon, unknown: QuestionIcon, colored: undefined };
/**
 * A context value replaces the outer one as a whole, so a gradient set further out does not reach
 * the icons in the badge. Keeping these objects outside the component gives the context the same
 * value from render to render.
 */
const iconSettings: Record<NonNullable<StatusProps["size"]>, { size: DesignIconSize }> = {
  xs: { size: "xxs" },
  sm: { size: "xxs" },
  md: { size: "xs" },
  lg: { size: "sm" },
};

/** A small badge that tells a state by its icon and colour. */
export function Status({ variant, size = "md", hasSlot = false, children, className, ...props }: StatusProps) {
  const VariantIcon = icons[variant];
  // Inline colours are meant for the colored variant; for the others they come out undefined,
  // which leaves the stylesheet in charge.
  const color = (value: string | undefined) => (variant === "colored" ? value : undefined);
  return (
    <IconContext value={iconSettings[size]}>
      <span
        className={block({ variant, size }, className)}
        style={{ background: color(props.elevationColor) }}
        data-testid={props.testId ?? "pav-status"}
      >
        <span className={block("Content")} style={{ background: color(props.statusColor) }}>
          <span className={block("slot")} style={{ color: color(props.slotColor) }}>
            {hasSlot && (children ?? (VariantIcon && <VariantIcon variant="outline" />))}
          </span>
        </span>
      </span>
    </IconContext>
  );
}
Status.displayName = "Status";
