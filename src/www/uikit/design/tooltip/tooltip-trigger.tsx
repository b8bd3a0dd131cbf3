/*
 * Joins an element and its tooltip: React Aria's trigger holds the open state and the delays,
 * Focusable attaches the events to the child, and the remaining properties go to Tooltip. Here
 * children is the element pointed at, while content becomes the children of the tooltip.
 */
import type { ComponentProps, ReactElement, ReactNode } from "react";
import { TooltipTrigger as AriaTooltipTrigger, Focusable } from "react-aria-components";
import type { Props } from "#www/uikit/props.ts";
import { Tooltip, type TooltipProps } from "./tooltip.tsx";

/**
 * Names listed here are taken out of TooltipProps below, so isOpen or defaultOpen steers the
 * trigger's state and does not reach the tooltip itself.
 */
type TriggerProps = {
  content: ReactNode;
  children?: ComponentProps<typeof Focusable>["children"] | undefined;
} & Props<{
  /** Milliseconds that the pointer rests; after one tooltip the next opens at once. */
  delay?: number;
  closeDelay?: number;
  trigger?: "focus" | "hover";
  isDisabled?: boolean;
  isOpen?: boolean;
  defaultOpen?: boolean;
  onOpenChange?: (isOpen: boolean) => void;
}>;

/** Shows a tooltip while its only child is pointed at or focused by keyboard. */
export function TooltipTrigger({
  content,
  children,
  delay = 500,
  closeDelay = 0,
  trigger,
  isDisabled = false,
  isOpen,
  defaultOpen,
  onOpenChange,
  ...tooltip
}: TriggerProps & Omit<TooltipProps, keyof TriggerProps>): ReactElement | null {
  // Focusable needs an element to attach to, so without a child there is no tooltip either.
  if (!children) return null;
  // Optional settings are left out when not given. The open flags are compared with undefined and
  // not tested for truth, because isOpen={false} is a real value: it holds the tooltip closed
  // under the owner's control.
  const state = {
    delay,
    closeDelay,
    isDisabled,
    ...(trigger && { trigger }),
    ...(isOpen !== undefined && { isOpen }),
    ...(defaultOpen !== undefined && { defaultOpen }),
    ...(onOpenChange && { onOpenChange }),
  };
  return (
    <AriaTooltipTrigger {...state}>
      <Focusable>{children}</Focusable>
      <Tooltip {...tooltip}>{content}</Tooltip>
    </AriaTooltipTrigger>
  );
}
TooltipTrigger.displayName = "TooltipTrigger";
