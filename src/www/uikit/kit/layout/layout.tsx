/*
 * Turns typed props into class names for a container, a cell and a gap. The modifiers go to the
 * block's builder, and the container and the cell then mix in the classes from `gap`, `media` and
 * `className`. The container passes its other attributes on to the div, while the cell passes only
 * those it lists.
 */
import type { CSSProperties, HTMLAttributes, ReactNode, Ref } from "react";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { type AriaProps, splitAriaProps } from "#www/uikit/kit/aria-props.ts";
import type { Props } from "#www/uikit/props.ts";
import { cellBlock, gapBlock, layoutBlock } from "./layout-blocks.ts";

export type GapSize = "xxxs" | "xxs" | "xs" | "s" | "m" | "l";
type Alignment = "start" | "center" | "end" | "stretch" | "baseline";
type Justification = "start" | "center" | "end" | "between" | "around";

type LayoutOwnProps = Props<{
  direction?: "row" | "column";
  align?: Alignment;
  justify?: Justification;
  nowrap?: boolean;
  grow?: boolean;
  shrink?: boolean;
  fullWidth?: boolean;
  fullHeight?: boolean;
  relative?: boolean;
  overflowHidden?: boolean;
  minContent?: boolean;
  /**
   * A size that becomes a modifier of the container itself, whereas `gap` is a class made
   * elsewhere and mixed in.
   */
  gutter?: GapSize;
  gap?: ClassMixin;
  media?: ClassMixin;
  className?: ClassMixin;
  ref?: Ref<HTMLDivElement>;
}>;

export type LayoutProps = LayoutOwnProps & AriaProps & Omit<HTMLAttributes<HTMLDivElement>, keyof LayoutOwnProps>;

/**
 * Keeps three cases apart: true gives "1", false gives "0", and a flag that was not given stays
 * undefined. An explicit `false` can thus be styled differently from no flag.
 */
const asDigit = (flag: boolean | undefined) => (flag === undefined ? undefined : flag ? "1" : "0");

/**
 * A column does not wrap unless `nowrap` is given as false; a row, or a container without a
 * direction, has it off by default.
 */
export function Layout({
  direction,
  align,
  justify,
  nowrap = direction === "column",
  grow,
  shrink,
  fullWidth,
  fullHeight,
  relative,
  overflowHidden,
  minContent,
  gutter,
  gap,
  media,
  className,
  ...rest
}: LayoutProps) {
  const classText = layoutBlock({
    direction,
    align,
    justify,
    nowrap,
    grow: asDigit(grow),
    shrink: asDigit(shrink),
    fullWidth,
    fullHeight,
    relative,
    overflowHidden,
    "min-content": minContent,
    gutter,
  }).mix(gap, media, className);
  // The ARIA props have names of their own that a div does not know, so they are split off first.
  // The children travel along in `rest`.
  const [aria, attributes] = splitAriaProps(rest);
  return <div {...aria} {...attributes} className={classText} />;
}

export type CellProps = Props<{
  flex?: boolean;
  grow?: boolean;
  shrink?: boolean;
  push?: boolean;
  relative?: boolean;
  alignSelf?: Alignment;
  contentCentered?: boolean;
  /**
   * Becomes a class modifier, unlike `width` and `height`, which are set as inline styles.
   */
  basis?: string;
  gap?: ClassMixin;
  media?: ClassMixin;
  className?: ClassMixin;
  width?: CSSProperties["width"];
  height?: CSSProperties["height"];
  /**
   * Aligns the content of the cell, while `alignSelf` places the cell within its parent.
   */
  align?: CSSProperties["alignItems"];
  "data-test-tag"?: string;
  children?: ReactNode;
}>;

export function Cell({ flex = true, alignSelf, contentCentered, gap, media, className, ...props }: CellProps) {
  const { grow, shrink, push, relative, basis, width, height, align, children } = props;
  const classText = cellBlock({
    flex,
    grow,
    shrink,
    push,
    relative,
    "align-self": alignSelf,
    "content-centered": contentCentered,
    basis,
  }).mix(gap, media, className);
  return (
    <div className={classText} style={{ width, height, alignItems: align }} data-test-tag={props["data-test-tag"]}>
      {children}
    </div>
  );
}

type GapSides = Props<{ size?: GapSize; top?: GapSize; bottom?: GapSize; left?: GapSize; right?: GapSize }>;

/**
 * The children are taken out first, so the builder gets nothing but the sides as modifiers.
 */
export const Gap = ({ children, ...sides }: GapSides & { children?: ReactNode }) => (
  <div className={gapBlock(sides)}>{children}</div>
);
