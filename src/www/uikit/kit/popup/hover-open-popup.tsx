/*
 * Adds pointer handlers to a single child and starts a timer when the pointer enters. The timer id
 * in the ref is the whole state: zero means that no stay has begun, anything else that one is
 * counted already.
 */
import { cloneElement, type HTMLAttributes, type ReactElement, useEffect, useRef } from "react";
import type { Props } from "#www/uikit/props.ts";

const noTimer = 0;

type HoverOpenPopupProps = { onOpenPopup: (element: HTMLElement) => void } & Props<{
  children?: ReactElement<HTMLAttributes<HTMLElement>>;
  openPopupDelay?: number;
  disableMouseHandlers?: boolean;
}>;

/** Opens a popup once the pointer rests on the child, once for each stay. */
export function HoverOpenPopup({
  children,
  onOpenPopup,
  openPopupDelay = 300,
  disableMouseHandlers,
}: HoverOpenPopupProps) {
  const timer = useRef(noTimer);
  // Unmounting in the middle of a wait must not open a popup for an element that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  if (!children) return null;
  // Cloning replaces the child's own enter and leave handlers, and the child has to pass the new
  // ones to its element.
  return cloneElement(children, {
    onPointerEnter: event => {
      if (disableMouseHandlers || event.pointerType === "touch") return;
      event.stopPropagation();
      // React clears `currentTarget` once the handler is done, so it is read now and not in the
      // timer.
      const { currentTarget } = event;
      // The id stays set after the timer has fired, so a further enter event opens nothing until a
      // leave resets it.
      timer.current ||= window.setTimeout(() => onOpenPopup(currentTarget), openPopupDelay);
    },
    onPointerLeave: event => {
      if (disableMouseHandlers || event.pointerType === "touch") return;
      clearTimeout(timer.current);
      timer.current = noTimer;
    },
  });
}
