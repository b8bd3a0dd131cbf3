/*
 * Shows content in a Scroller and keeps the kit's Scrollbar in step with it. Both directions go
 * through the container: a drag calls moveContainer, which sets scrollTop, and the scroll event
 * that follows calls adjustScrollbar to place the thumb. Renders, window resizes and updateLayout
 * calls from inside the content lead to the same adjustScrollbar.
 */
import { type ReactNode, type Ref, type UIEvent, useEffect, useImperativeHandle, useRef } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import { useFrameThrottle } from "#www/uikit/services/timing/use-frame-throttle.ts";
import { LayoutUpdateProvider } from "./layout-update.tsx";
import { Scrollbar, type ScrollbarHandle } from "./scrollbar.tsx";
import { Scroller, ScrollerContent } from "./scroller.tsx";
import "./scroll-area.css";

const block = uiBlock("scroll-area");

export interface ScrollAreaHandle {
  scrollTo: (position: number) => void;
}

export type ScrollAreaProps = Props<{
  children?: ReactNode;
  isFullHeight?: boolean;
  verticalScrollToHorizontal?: boolean;
  centered?: boolean;
  disableVerticalGrowing?: boolean;
  className?: ClassMixin;
  withScrollbar?: boolean;
  flexContent?: boolean;
  /**
   * Gets the outer box; ref gets the scrollTo handle instead.
   */
  forwardRef?: Ref<HTMLDivElement>;
  onScroll?: (event: UIEvent<HTMLDivElement>) => void;
  ref?: Ref<ScrollAreaHandle>;
}>;

/** A scrolling region with the kit's own scrollbar. */
export function ScrollArea({
  children,
  isFullHeight = false,
  verticalScrollToHorizontal,
  centered,
  disableVerticalGrowing,
  className,
  withScrollbar = true,
  flexContent = true,
  forwardRef,
  onScroll,
  ref,
}: ScrollAreaProps) {
  const container = useRef<HTMLDivElement>(null);
  const scrollbar = useRef<ScrollbarHandle>(null);
  useImperativeHandle(ref, () => ({
    scrollTo(position) {
      if (container.current) container.current.scrollTop = position;
    },
  }));

  // Without withScrollbar the scrollbar ref stays empty, and the call then does nothing.
  const adjustScrollbar = useFrameThrottle(() => {
    const node = container.current;
    if (node) scrollbar.current?.adjust(node.scrollHeight, node.clientHeight, node.scrollTop);
  });
  // Turns a thumb offset into a content position: with 400 px of content in a 200 px view, an
  // offset of 50 gives scrollTop 100.
  const moveContainer = useFrameThrottle((offset: number) => {
    const node = container.current;
    if (node) node.scrollTop = (node.scrollHeight / node.clientHeight) * offset;
  });
  // Runs after every render, since new children may have changed the content height.
  useEffect(adjustScrollbar);
  useEffect(() => {
    window.addEventListener("resize", adjustScrollbar);
    return () => window.removeEventListener("resize", adjustScrollbar);
  }, [adjustScrollbar]);

  // A className takes the place of both modifiers, so centered and disableVerticalGrowing count
  // only without one.
  const classText = className
    ? block.mix(className)
    : block({ centered, disable_vertical_grow: disableVerticalGrowing });
  return (
    <div ref={forwardRef} className={classText}>
      <Scroller
        ref={container}
        className={block("container", { "full-height": isFullHeight, "own-bar": withScrollbar })}
        hardwareAcceleration
        verticalScrollToHorizontal={verticalScrollToHorizontal}
        onScroll={event => {
          adjustScrollbar();
          onScroll?.(event);
        }}
      >
        <ScrollerContent className={block("content", { flex: flexContent })}>
          <LayoutUpdateProvider updateLayout={adjustScrollbar}>{children}</LayoutUpdateProvider>
        </ScrollerContent>
      </Scroller>
      {withScrollbar && <Scrollbar ref={scrollbar} onMove={moveContainer} />}
    </div>
  );
}
