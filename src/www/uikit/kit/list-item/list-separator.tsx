/*
 * Draws a separating line as an `hr`, horizontal unless `vertical` is set.
 */
import type { CSSProperties } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import "./list-separator.css";

const block = uiBlock("list-separator");

export type ListSeparatorProps = Props<{
  vertical?: boolean;
  padded?: boolean;
  secondary?: boolean;
  transparent?: boolean;
  height?: CSSProperties["height"];
  testTag?: string;
  testData?: string;
}>;

/**
 * An `hr` counts as horizontal by itself, so the ARIA orientation is added for the vertical case
 * alone. A `height` of 0 is still applied; only undefined leaves it to the style sheet.
 */
export const ListSeparator = ({ vertical, padded, secondary, transparent, height }: ListSeparatorProps) => (
  <hr
    aria-orientation={vertical ? "vertical" : undefined}
    className={block({ padded, secondary, direction: vertical ? "vertical" : "horizontal", transparent })}
    style={height === undefined ? undefined : { height }}
  />
);
