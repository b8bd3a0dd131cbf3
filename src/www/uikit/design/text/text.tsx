/*
 * Renders text as the chosen element, with classes for typography, colour and spacing, and can
 * limit it to a number of lines. For limits other than the one-line ellipsis, a layout effect
 * measures the line height once the element is in place and stores a maximum height. That leads to
 * a second render before the browser paints, so the unlimited text does not flash up.
 */
import { type CSSProperties, createElement, type HTMLAttributes, type Ref, useLayoutEffect, useState } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import type { Props } from "#www/uikit/props.ts";
import { useMarginClass, usePaddingClass } from "./spacing.ts";
import "./text.css";

const block = cn("Text");
const colorBlock = cn("Color");
const typographyBlock = cn("Typography");

export type Typography =
  | `heading-${"md" | "sm" | "xs"}`
  | `body-${"lg" | "md"}-${"regular" | "medium"}`
  | `body-short-${"lg" | "md"}-${"regular" | "medium"}`
  | `caption-${"md" | "sm"}-${"regular" | "medium"}`;

export type TextColor =
  "primary" | "secondary" | "disabled" | "brand" | "inverse" | "feedback-danger" | "feedback-success";

export type TextProps = Omit<HTMLAttributes<HTMLElement>, "color"> &
  Props<{
    as?: "span" | "div" | "p" | "h1" | "h2" | "h3" | "label";
    typography?: Typography;
    color?: TextColor;
    align?: "start" | "center" | "end";
    /** What happens beyond `maxLines`. */
    overflow?: "hidden" | "ellipsis";
    /**
     * Takes effect together with overflow; without it, the number just ends up in data-max-lines.
     */
    maxLines?: number;
    hyphens?: "none" | "auto" | "manual";
    margin?: string;
    padding?: string;
    testId?: string;
    /**
     * For use with "label" as the element.
     */
    htmlFor?: string;
    ref?: Ref<HTMLElement>;
  }>;

/** Every piece of text of the design system. */
export function Text({
  as = "span",
  typography,
  color,
  align,
  overflow,
  maxLines = 1,
  hyphens = "none",
  margin,
  padding,
  style,
  className,
  testId = "pav-text",
  ref,
  ...rest
}: TextProps) {
  // The effect needs an object whose current it can measure, whereas the caller may pass a
  // function or nothing.
  const element = useObjectRef(ref);
  // This case is left to a class and needs neither measuring nor a line clamp.
  const isOneLineEllipsis = maxLines === 1 && overflow === "ellipsis";
  const [maxHeight, setMaxHeight] = useState<number>();
  useLayoutEffect(() => {
    if (!overflow || isOneLineEllipsis || !element.current) return setMaxHeight(undefined);
    // A computed value of "normal" parses to NaN and sets no limit. With 20px and 3 lines, the
    // maximum height becomes 60.
    const lineHeight = Number.parseFloat(getComputedStyle(element.current).lineHeight);
    setMaxHeight(Number.isNaN(lineHeight) ? undefined : maxLines * lineHeight);
  }, [overflow, isOneLineEllipsis, maxLines, element]);

  // Plain numbers suit both: React adds px to maxHeight and leaves WebkitLineClamp without a unit.
  const limits: CSSProperties = {
    maxHeight,
    WebkitLineClamp: overflow === "ellipsis" && !isOneLineEllipsis ? maxLines : undefined,
  };
  const spacing = [useMarginClass(margin), usePaddingClass(padding)];
  return createElement(as, {
    ...rest,
    ref: element,
    className: block({ align, overflow, color, hyphens, isOneLineEllipsis }, [
      className,
      colorBlock({ color }),
      typographyBlock({ typography }),
      ...spacing,
    ]),
    style: { ...style, ...limits },
    "data-testid": testId,
    "data-max-lines": maxLines,
  });
}
Text.displayName = "Text";
