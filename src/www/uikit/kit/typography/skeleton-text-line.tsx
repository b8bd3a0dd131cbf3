/*
 * Draws a placeholder for one line of text, with a bar two pixels lower than the font size in
 * effect.
 */
import type { CSSProperties } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { Skeleton } from "#www/uikit/design/progress/skeleton.tsx";
import "./typography.css";

const block = uiBlock("skeleton-text-line");

export const SkeletonTextLine = ({ width = "100%" }: { width?: CSSProperties["width"] }) => (
  <div className={block()} style={{ width }}>
    <Skeleton width="100%" height="calc(1em - 2px)" />
  </div>
);
