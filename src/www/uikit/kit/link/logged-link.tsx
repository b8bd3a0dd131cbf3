/*
 * Renders a link that reports its clicks to the UI logger under the given scope and then calls the
 * caller's handler.
 */
import type { AnchorHTMLAttributes, MouseEvent, ReactNode, Ref } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";

const block = uiBlock("link");

type OwnProps = Props<{
  className?: ClassMixin;
  /** Leaves out the look of a link, for rows and cards that are one. */
  noLinkClass?: boolean;
  uiLoggerScope?: string;
  children?: ReactNode;
  ref?: Ref<HTMLAnchorElement>;
}>;

export type LoggedLinkProps = OwnProps & Omit<AnchorHTMLAttributes<HTMLAnchorElement>, keyof OwnProps>;

export function LoggedLink({ className, noLinkClass, uiLoggerScope, onClick, ...rest }: LoggedLinkProps) {
  const { hit } = useUiLogger(uiLoggerScope);
  // The computed values come after `rest` so that they win. For a `_blank` target the fixed `rel`
  // replaces the caller's, which keeps the opened page from getting `window.opener` or a referrer.
  // An empty class text becomes undefined, so no empty attribute is left.
  const attributes = {
    ...rest,
    rel: rest.target === "_blank" ? "noopener noreferrer" : rest.rel,
    className: noLinkClass ? String(className || "") || undefined : block.mix(className),
    // The hit comes first, so it is made even if the caller's handler throws.
    onClick: (event: MouseEvent<HTMLAnchorElement>) => {
      if (uiLoggerScope) hit("click");
      onClick?.(event);
    },
  };
  return <a {...attributes} />;
}
