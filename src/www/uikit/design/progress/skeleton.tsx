/*
 * Renders a placeholder div with the status role, its shape picked by a class and its dimensions
 * set inline. Properties passed through are spread last, so they win over the role and aria-live
 * set here.
 */
import type { CSSProperties, HTMLAttributes, Ref } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import type { Props } from "#www/uikit/props.ts";
import "./skeleton.css";

const block = cn("Skeleton");

export type SkeletonProps = Omit<HTMLAttributes<HTMLDivElement>, "className"> &
  Props<{
    figure?: "superellipse" | "circle" | "rectangle";
    /**
     * Serves as the minimum width too, so a flex layout cannot shrink the shape.
     */
    width?: CSSProperties["width"];
    height?: CSSProperties["height"];
    className?: string;
    testId?: string;
    ref?: Ref<HTMLDivElement>;
  }>;

/** The shape of what is still loading. */
export const Skeleton = ({
  figure = "superellipse",
  width,
  height,
  className,
  testId = "pav-skeleton",
  ...rest
}: SkeletonProps) => (
  <div
    role="status"
    aria-live="polite"
    style={{ height, width, minWidth: width }}
    className={block({ figure, animation: "pulse" }, className)}
    data-testid={testId}
    {...rest}
  />
);
Skeleton.displayName = "Skeleton";
