/*
 * Stacks an optional picture, text block and button in that order. The picture's wrapper is
 * rendered even when there is no content, while the text and button wrappers appear only when they
 * have something to hold.
 */
import type { CSSProperties, ReactNode, Ref } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { Text } from "#www/uikit/design/text/text.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./empty.css";

const block = cn("Empty");

export type EmptyProps = Props<{
  /** A picture. */
  content?: ReactNode;
  title?: ReactNode;
  description?: ReactNode;
  button?: ReactNode;
  width?: CSSProperties["width"];
  height?: CSSProperties["height"];
  className?: string;
  testId?: string;
  ref?: Ref<HTMLDivElement>;
}>;

/** What stands where nothing is yet. */
export function Empty({
  content,
  title,
  description,
  button,
  width,
  height,
  testId = "pav-empty",
  ...rest
}: EmptyProps) {
  // Falsy sizes add no key, so width 320 with no height gives { width: 320 }, which React writes
  // as 320px, and the height is left to the stylesheet. A width of 0 is dropped in the same way.
  const style = { ...(width && { width }), ...(height && { height }) };
  return (
    <div ref={rest.ref} className={block({}, rest.className)} style={style} data-testid={testId}>
      <div>{content}</div>
      {(title || description) && (
        <div className={block("Text")}>
          {title && (
            <Text as="div" typography="heading-sm">
              {title}
            </Text>
          )}
          {description && (
            <Text as="div" typography="body-lg-regular" margin="2m 0 0 0" className={block("Description")}>
              {description}
            </Text>
          )}
        </div>
      )}
      {button && <div>{button}</div>}
    </div>
  );
}
Empty.displayName = "Empty";
