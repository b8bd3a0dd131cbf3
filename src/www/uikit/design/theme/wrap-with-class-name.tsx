import { cloneElement, type ElementType, isValidElement, type ReactNode } from "react";
import { joinClassNames } from "#www/uikit/class-names/join-class-names.ts";

/** An element type, or true for a "div". Without one the classes go to the only child. */
export type ClassWrapper = ElementType | boolean;

export function wrapWithClassName(
  children: ReactNode,
  wrapper: ClassWrapper | undefined,
  classText: string,
): ReactNode {
  const Wrapper = wrapper === true ? "div" : wrapper;
  if (Wrapper) return <Wrapper className={classText || undefined}>{children}</Wrapper>;
  if (!isValidElement<{ className?: string | undefined }>(children)) return children;
  return cloneElement(children, { className: joinClassNames(classText, children.props.className) || undefined });
}
