/*
 * Renders the scrolling box and its content wrapper, and marks the box with data attributes that
 * describe its scroll behaviour. Two hooks work on the element beside React: one sets will-change
 * while scrollTop keeps changing, the other moves a scroll offset of the parent into the box. Both
 * read the element through the same ref, and each cleans up on unmount.
 */
import { type HTMLAttributes, type Ref, type RefObject, type UIEvent, useEffect, useRef } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import type { Props } from "#www/uikit/props.ts";
import "./scroller.css";

const block = uiBlock("scroller");

type OwnProps = Props<{
  className?: ClassMixin;
  verticalScrollToHorizontal?: boolean;
  doNotPreventParentScroll?: boolean;
  notScrollContainer?: boolean;
  hardwareAcceleration?: boolean;
  onScroll?: (event: UIEvent<HTMLDivElement>) => void;
  ref?: Ref<HTMLDivElement>;
}>;

export type ScrollerProps = OwnProps & Omit<HTMLAttributes<HTMLDivElement>, keyof OwnProps>;

/** Holds a layer of its own only while the position keeps moving. */
function useScrollLayer(element: RefObject<HTMLDivElement | null>, enabled: boolean) {
  const frame = useRef(0);
  useEffect(() => () => cancelAnimationFrame(frame.current), []);
  return () => {
    const node = element.current;
    // A pending frame means a watch is running already, so further scroll events start no second
    // one.
    if (!enabled || !node || frame.current) return;
    node.style.willChange = "transform";
    let lastPosition = node.scrollTop;
    const watch = () => {
      // One frame without change ends the watch: positions 0, 40, 55, 55 drop the layer at the
      // second 55.
      if (node.scrollTop === lastPosition) {
        node.style.willChange = "";
        frame.current = 0;
        return;
      }
      lastPosition = node.scrollTop;
      frame.current = requestAnimationFrame(watch);
    };
    frame.current = requestAnimationFrame(watch);
  };
}

/** Focusing something inside may scroll an outer box that never should: the scroller takes that offset over. */
function useParentScrollCorrection(element: RefObject<HTMLDivElement | null>) {
  // Has no dependency list, so each render looks up the element and its parent anew.
  useEffect(() => {
    const node = element.current;
    const parent = node?.parentElement;
    if (!node || !parent) return;
    const takeOver = () => {
      const { scrollTop, scrollLeft } = parent;
      // Setting the parent back to 0 fires scroll again; this return ends that second round.
      if (!scrollTop && !scrollLeft) return;
      parent.scrollTop = 0;
      parent.scrollLeft = 0;
      // A parent scrolled by 30 goes to 0 and the box moves 30 further, so the focused element
      // stays where it was as long as the box can scroll that far.
      node.scrollTop += scrollTop;
      node.scrollLeft += scrollLeft;
    };
    parent.addEventListener("scroll", takeOver);
    return () => parent.removeEventListener("scroll", takeOver);
  });
}

export function Scroller({
  className,
  verticalScrollToHorizontal,
  doNotPreventParentScroll,
  notScrollContainer,
  hardwareAcceleration = false,
  onScroll,
  ref,
  ...rest
}: ScrollerProps) {
  const element = useObjectRef(ref);
  const holdLayer = useScrollLayer(element, hardwareAcceleration);
  useParentScrollCorrection(element);
  // Attributes after the spread win over the caller's; of those set here only data-testid can be
  // replaced.
  return (
    <div
      data-testid="listRef"
      {...rest}
      ref={element}
      className={block.mix(className)}
      data-scroll-container={notScrollContainer ? undefined : true}
      data-scroller
      data-vertical-scroll-to-horizontal={verticalScrollToHorizontal === true || undefined}
      data-do-not-prevent-parent-scroll={doNotPreventParentScroll}
      onScroll={event => {
        holdLayer();
        onScroll?.(event);
      }}
    />
  );
}

type ContentProps = Props<{ className?: ClassMixin; staticMode?: boolean }>;

export const ScrollerContent = ({
  className,
  staticMode,
  ...rest
}: ContentProps & Omit<HTMLAttributes<HTMLDivElement>, "className">) => (
  <div {...rest} className={block("content", { static: staticMode }).mix(className)} />
);
