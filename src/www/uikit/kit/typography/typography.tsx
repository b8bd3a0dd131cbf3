/*
 * Renders text in a chosen tag, with class modifiers for weight, size and alignment. The exported
 * variants go through one base component and differ in the tag and the defaults they hand to it.
 */
import type { ElementType, ReactNode } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import "./typography.css";

const block = uiBlock("typography");

export type TypographyProps = Props<{
  children?: ReactNode;
  className?: ClassMixin;
  weight?: "normal" | "medium" | "heavy";
  size?: "s" | "m" | "l" | "xl";
  align?: "start" | "center" | "end";
  id?: string;
  testTag?: string;
}>;

export function TypographyBase({ Tag, ...props }: TypographyProps & { Tag: ElementType }) {
  const { children, className, weight = "normal", size = "m", align, id, testTag } = props;
  return (
    <Tag id={id} className={block({ weight, size, align }).mix(className)} data-test-tag={testTag}>
      {children}
    </Tag>
  );
}

/**
 * The caller's props are spread last, so they replace the heavy weight and the size l. An explicit
 * undefined replaces them too, and the base then falls back to normal and m.
 */
export const TypographyHeading = (props: TypographyProps) => (
  <TypographyBase Tag="h3" weight="heavy" size="l" {...props} />
);
export const TypographyParagraph = (props: TypographyProps) => <TypographyBase Tag="p" {...props} />;
/**
 * Renamed because block is already the class builder of this module.
 */
export const TypographyText = ({ block: isBlock, ...props }: TypographyProps & Props<{ block?: boolean }>) => (
  <TypographyBase Tag={isBlock ? "div" : "span"} {...props} />
);
