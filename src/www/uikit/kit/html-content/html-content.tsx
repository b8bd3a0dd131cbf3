import { createElement, type HTMLAttributes, type Ref } from "react";
import { useSanitizedHtml } from "#www/content/markup/use-sanitized-html.ts";
import type { Props } from "#www/uikit/props.ts";

export type HtmlContentProps = { children: string } & Props<{
  /** Marks the elements that may stay although they are not plain text markup. */
  nonce?: string;
  as?: "div" | "span" | "p" | "h2" | "h3" | "li";
  ref?: Ref<HTMLElement>;
}> &
  Omit<HTMLAttributes<HTMLElement>, "children">;

/** A text with markup, cleaned before it is shown. */
export function HtmlContent({ children, nonce, as = "div", ...rest }: HtmlContentProps) {
  return createElement(as, { ...rest, dangerouslySetInnerHTML: useSanitizedHtml(children, { nonce }) });
}

export const HtmlSpan = (props: HtmlContentProps) => <HtmlContent as="span" {...props} />;
