/*
 * Places given nodes into the slots of three stateless layouts: a horizontal line, a block of
 * several lines and a preview. The optional slots around the content are left out when nothing is
 * given for them, so they take no space, while the content element is there even when it is empty.
 */
import type { ReactNode } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import "./entity-block.css";

const horizontalBlock = uiBlock("entity-block-horizontal-layout");
const multiLineBlock = uiBlock("entity-block-multi-line");
const previewBlock = uiBlock("entity-preview");

type HorizontalProps = Props<{
  leftAddon?: ReactNode;
  rightAddon?: ReactNode;
  /**
   * Changes the content slot only; the add-ons beside it keep their classes.
   */
  contentHorizontal?: boolean;
  className?: ClassMixin;
  children?: ReactNode;
}>;

export const EntityBlockHorizontalLayout = ({ leftAddon, rightAddon, ...props }: HorizontalProps) => (
  <div className={horizontalBlock.mix(props.className)}>
    {leftAddon && <div className={horizontalBlock("left-addon")}>{leftAddon}</div>}
    <div className={horizontalBlock("content", { horizontal: props.contentHorizontal })}>{props.children}</div>
    {rightAddon && <div className={horizontalBlock("right-addon")}>{rightAddon}</div>}
  </div>
);

/**
 * Takes no class from the caller, unlike the other two layouts, so changes to its looks belong in
 * the stylesheet.
 */
export const EntityBlockMultiLine = ({
  id,
  testTag,
  children,
}: Props<{ id?: string; testTag?: string; children?: ReactNode }>) => (
  <div id={id} className={multiLineBlock()} data-test-tag={testTag}>
    {children}
  </div>
);

type PreviewProps = Props<{
  header?: ReactNode;
  actions?: ReactNode;
  className?: ClassMixin;
  testTag?: string;
  children?: ReactNode;
}>;

/**
 * The test tag sits on the outer element, so it can be found whether or not there is a header or
 * actions.
 */
export const EntityPreview = ({ header, actions, className, testTag, children }: PreviewProps) => (
  <div className={previewBlock.mix(className)} data-test-tag={testTag}>
    {header && <div className={previewBlock("header")}>{header}</div>}
    <div className={previewBlock("content")}>{children}</div>
    {actions && <div className={previewBlock("actions")}>{actions}</div>}
  </div>
);
