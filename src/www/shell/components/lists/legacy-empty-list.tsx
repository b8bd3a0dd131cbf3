/*
 * Renders a status region with optional title, description, picture and further content, each in
 * its own place and in that order.
 */
import type { ReactNode } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import "./legacy-empty-list.css";

const block = appBlock("legacy-empty-list");

interface LegacyEmptyListProps {
  /**
   * Left out only when undefined: null or an empty string still yields an empty paragraph, while
   * an empty description is dropped.
   */
  title?: ReactNode;
  description?: ReactNode;
  /** Address of a picture. */
  image?: string | undefined;
  center?: boolean | undefined;
  children?: ReactNode;
}

/** What a list says when it has nothing to show. */
export const LegacyEmptyList = ({ title, description, image, center, children }: LegacyEmptyListProps) => (
  <div className={block({ center })} role="status">
    {title !== undefined && <p className={block("title")}>{title}</p>}
    {description && <p className={block("description")}>{description}</p>}
    {image && <div className={block("image")} style={{ backgroundImage: `url("${image}")` }} />}
    {children}
  </div>
);
