/*
 * Lays out buttons with Layout, after an optional status. `distributed` follows the direction
 * unless it is given: a column shares the width by default, a row does not.
 */
import type { ReactNode } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { Layout, type LayoutProps } from "#www/uikit/kit/layout/layout.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./button.css";

const block = uiBlock("buttons-row");

export type ButtonsRowProps = LayoutProps &
  Props<{
    /** Shown at the start of the row. */
    status?: ReactNode;
    /** The buttons share the width. */
    distributed?: boolean;
    topGap?: "normal" | "small" | "none";
  }>;

/** The buttons of a dialog or form. */
export function ButtonsRow({
  status,
  direction = "row",
  distributed = direction === "column",
  justify = "end",
  topGap = "normal",
  className,
  children,
  ...rest
}: ButtonsRowProps) {
  // The settings before the spread are defaults that a caller may replace. Direction and justify
  // come after it with the values resolved above, so that the layout and the class modifiers agree
  // on the direction.
  return (
    <Layout
      gutter="xs"
      shrink={false}
      nowrap
      fullWidth
      {...rest}
      direction={direction}
      justify={justify}
      className={block({ distributed, direction, topGap }).mix(className)}
    >
      {status && <div className={block("status")}>{status}</div>}
      {children}
    </Layout>
  );
}
