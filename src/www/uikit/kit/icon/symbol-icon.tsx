/*
 * Hands a drawing to the page's sprite under a symbol id and renders an svg whose `use` points at
 * that id. The id is the only link between the two. The look props end up as class modifiers and
 * ARIA attributes on the span around the svg.
 */
import { type ReactNode, useInsertionEffect } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { useDesignThemeName } from "#www/uikit/design/theme/theme-context.ts";
import { addToSprite } from "#www/uikit/icons/icon-sprite.ts";
import { type AriaProps, ariaAttributes } from "#www/uikit/kit/aria-props.ts";
import type { Props } from "#www/uikit/props.ts";
import "./icon.css";

const block = uiBlock("icon");

export type IconSize = "xs" | "s" | "sm" | "md" | "xl";
export type IconColor = "primary" | "secondary" | "destructive" | "attention" | "accent" | "ok" | "static-light";

export type IconLookProps = Pick<AriaProps, "ARIALabel" | "ARIARole" | "ARIALive"> &
  Props<{
    color?: IconColor;
    padded?: boolean;
    bordered?: boolean;
    inverted?: boolean;
    shrink?: boolean;
    rtlSupport?: boolean;
    className?: ClassMixin;
    nodeId?: string;
    testTag?: string;
  }>;

interface SymbolIconProps extends IconLookProps {
  /**
   * Has to differ for each pair of drawing and rotation, since `use` finds the symbol by this id
   * alone.
   */
  symbolId: string;
  drawing: string;
  rotation?: number;
  size: IconSize;
  withSizing?: boolean;
}

/** A drawing of the page's sprite, which gets it when the first icon shows it. */
export function SymbolIcon({ symbolId, drawing, rotation = 0, size, withSizing, ...look }: SymbolIconProps): ReactNode {
  // An insertion effect runs before layout effects and before the paint, so the symbol is handed
  // over by the time the icon is first seen.
  useInsertionEffect(() => addToSprite(symbolId, drawing, rotation), [symbolId, drawing, rotation]);
  const themeName = useDesignThemeName();
  // Without a colour of its own, the icon is "primary" under a named theme and gets no colour
  // modifier otherwise.
  const { color = themeName ? "primary" : undefined, bordered, padded, inverted, shrink, rtlSupport } = look;
  const className = block({
    bordered,
    padded,
    color,
    inverted,
    "with-sizing": withSizing,
    "rtl-support": rtlSupport,
    shrink,
  }).mix(look.className);
  return (
    <span
      className={className}
      {...ariaAttributes({
        ARIARole: look.ARIARole ?? (look.ARIALabel ? "img" : undefined),
        ARIALabel: look.ARIALabel,
        ARIALive: look.ARIALive,
      })}
      data-test-tag={look.testTag}
      id={look.nodeId}
    >
      <svg className={block("svg", { size })} aria-hidden="true">
        <use href={`#${symbolId}`} />
      </svg>
    </span>
  );
}
