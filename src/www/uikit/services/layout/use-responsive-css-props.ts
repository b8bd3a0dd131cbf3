import { type RefObject, useLayoutEffect, useRef } from "react";
import type { Props } from "#www/uikit/props.ts";
import { useTypography } from "#www/uikit/services/typography/typography-table.ts";
import type { CssProp } from "./css-props-holder.ts";
import { useResponsive } from "./responsive.tsx";
import { useWindowSize } from "./window-size.ts";

type ResponsiveRowOptions = Props<{
  /** Between two children, in pixels. */
  gap?: number;
  paddings?: number;
  responsiveCSSProps?: readonly CssProp[];
  /** Changes whenever the children do. */
  hash?: unknown;
}>;

const noProps: readonly CssProp[] = [];

/** Switches custom properties on for a row whose children no longer fit. */
export function useResponsiveCssProps<E extends HTMLElement>(
  options: ResponsiveRowOptions,
): { ref: RefObject<E | null> } {
  const { gap = 0, paddings = 0, responsiveCSSProps = noProps, hash } = options;
  const ref = useRef<E>(null);
  const { cssProps } = useResponsive();
  const typography = useTypography();
  const width = useWindowSize(() => ref.current?.offsetWidth);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these may change what fits
  useLayoutEffect(() => {
    const row = ref.current;
    if (!row) return;
    const children = [...row.children].filter(child => child instanceof HTMLElement);
    const content = children.reduce((sum, child) => sum + child.offsetWidth, (children.length - 1) * gap);
    if (row.offsetWidth - paddings >= content) return;
    const props = [...cssProps, ...responsiveCSSProps];
    for (const [name, value] of props) row.style.setProperty(name, value);
    // The next measurement must see the row without them.
    return () => {
      for (const [name] of props) row.style.removeProperty(name);
    };
  }, [hash, cssProps, responsiveCSSProps, width, typography, gap, paddings]);
  return { ref };
}
