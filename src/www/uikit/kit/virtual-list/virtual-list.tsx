/*
 * Renders a scroller in which a window of rows is moved into place by a transform, while a spacer
 * of `view.totalHeight` supplies the scroll range. `useRowWindow` gets the props and the refs of
 * the parts, and returns the window, the visible range and the scroll handler; `useRenderedRows`
 * turns that window into elements. The thumb, the paging keys and `scrollToElement` set
 * `scrollTop` on the same node as the user's own scrolling, so the resulting scroll events lead
 * back to `list.handleScroll`.
 */
import { type CSSProperties, useImperativeHandle, useLayoutEffect, useRef, useState } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import { ariaAttributes } from "#www/uikit/kit/aria-props.ts";
import { Scrollbar, type ScrollbarHandle } from "#www/uikit/kit/scroll/scrollbar.tsx";
import { Scroller, ScrollerContent } from "#www/uikit/kit/scroll/scroller.tsx";
import type { FarKey } from "#www/uikit/services/focus/list-navigation.ts";
import { useFrameThrottle } from "#www/uikit/services/timing/use-frame-throttle.ts";
import { findRow, focusTarget, getFocusableChildren } from "./list-navigation.ts";
import { scrollPositionOf } from "./row-window.ts";
import { useRenderedRows } from "./use-rendered-rows.tsx";
import { type ListNodes, useRowWindow } from "./use-row-window.ts";
import type { VirtualListProps } from "./virtual-list-props.ts";
import "./virtual-list.css";

const block = uiBlock("virtual-list");

type HeightOptions = Pick<VirtualListProps<unknown>, "dynamicHeight" | "maxHeight">;

/**
 * The whole scroll height is the flex basis, so the list is as high as its content where the
 * parent has room and shrinks where it has not. `maxHeight` counts rows without padding: 200 with
 * 8px above and below gives 216px. Without `dynamicHeight` the limit is not applied.
 */
const outerStyle = (scrollHeightAll: number, { dynamicHeight, maxHeight }: HeightOptions): CSSProperties =>
  dynamicHeight
    ? {
        flex: `1 1 calc(${scrollHeightAll}px)`,
        maxHeight:
          maxHeight === undefined
            ? undefined
            : `calc(${maxHeight}px + var(--ui-virtual-list-padding-top, 0px) + var(--ui-virtual-list-padding-bottom, 0px))`,
      }
    : {};

/** A long list of rows of any height, of which only those near the visible part exist. */
export function VirtualList<T>(props: VirtualListProps<T>) {
  const { items, itemsGap = 0, activeElementIndex, emptyFullscreen, emptyHeight = 0 } = props;
  const outer = useObjectRef(props.forwardedRef);
  const scroller = useObjectRef(props.droppableRef);
  const header = useRef<HTMLDivElement>(null);
  const rows = useRef<HTMLDivElement>(null);
  const footer = useRef<HTMLDivElement>(null);
  const scrollbar = useRef<ScrollbarHandle>(null);
  // State without its setter keeps the object of the first render, so the hook gets the same set
  // of refs each time.
  const nodes = useState<ListNodes>({ outer, scroller, header, rows, footer, scrollbar })[0];
  const list = useRowWindow(props, nodes);
  const { view, visible, visibilityChange, measureAgain } = list;

  // The position is worked out from heights fetched at the time of the call. An empty list has no
  // row to go to and stays where it is.
  const scrollToElement = useEventCallback((index: number) => {
    if (!scroller.current || !items.length) return;
    const getHeight = list.makeGetHeight();
    scroller.current.scrollTop = scrollPositionOf(index, { count: items.length, getHeight, gap: itemsGap });
  });
  // The browser clamps `scrollTop`, so the targets may lie outside the range: PageUp from 100 with
  // a page of 400 asks for -300 and ends at 0.
  const turnTo = useEventCallback((key: FarKey) => {
    const node = scroller.current;
    if (!node) return;
    const page = node.clientHeight;
    const targets = { Home: 0, End: node.scrollHeight, PageUp: node.scrollTop - page, PageDown: node.scrollTop + page };
    node.scrollTop = targets[key];
    // The scroll event comes later; the new window is asked for without waiting for it.
    list.showNow();
  });
  // The offset is in pixels of a track as high as the viewport. With 4000px of content in 400px,
  // moving the thumb to 10 scrolls to 100.
  const moveThumb = useFrameThrottle((offset: number) => {
    const node = scroller.current;
    if (node) node.scrollTop = (node.scrollHeight / node.clientHeight) * offset;
  });
  const getRowElement = useEventCallback(list.getRowElement);
  // An index past the end of a shortened list is ignored. The owner gets a callback for a changed
  // height, which measures again only if the row lies in the window, both ends included.
  const handleUpdate = useEventCallback((index: number) => {
    const item = items[index];
    if (item === undefined) return;
    props.onUpdate?.(item, index, items, () => {
      if (index >= view.begin && index <= view.end) measureAgain();
    });
  });

  // The first row needs no scrolling when the list appears; any other waits until the rows have their height.
  const reached = useRef(activeElementIndex?.index ? undefined : activeElementIndex);
  // Targets are compared by identity: the same object scrolls once, however often the height
  // changes afterwards, while a new object with the same index scrolls again. Callers therefore
  // have to keep the object until they want another jump.
  useLayoutEffect(() => {
    if (!activeElementIndex || reached.current === activeElementIndex || !view.totalHeight) return;
    reached.current = activeElementIndex;
    scrollToElement(activeElementIndex.index);
  }, [activeElementIndex, view.totalHeight, scrollToElement]);

  // Without a dependency list the handle is rebuilt after each render, so its methods see the
  // current window.
  useImperativeHandle(props.ref, () => ({
    scrollToElement,
    scrollToTop: () => scrollToElement(0),
    turnTo,
    scrollIntoViewIfNeeded(element) {
      // `findRow` counts within the rendered rows, and `view.begin` turns that into an index of
      // the list: position 2 in a window from 100 is row 102. A negative result means that the
      // element is in no row, and then only the header is considered.
      const row = findRow(rows.current, element);
      const { visibleBegin, visibleEnd } = visible.current;
      if (row < 0) {
        if (header.current?.contains(element)) header.current.scrollIntoView({ block: "start" });
      } else if (row + view.begin < visibleBegin) element.scrollIntoView({ block: "start" });
      else if (row + view.begin > visibleEnd) element.scrollIntoView({ block: "end" });
    },
    getFocusableNodes: () => getFocusableChildren([header.current, rows.current, footer.current]),
    getFirstVisibleNode() {
      const { visibleBegin } = visible.current;
      // A negative `visibleBegin` stands for the header. If that has no element with a `tabindex`,
      // `Math.max` leads on to the first rendered row.
      const headerControl = visibleBegin < 0 && header.current?.querySelector<HTMLElement>("[tabindex]");
      return headerControl || focusTarget(list.getRowElement(Math.max(visibleBegin, view.begin)));
    },
    getRowNode: index => focusTarget(list.getRowElement(index)),
    onVisibilityChange: visibilityChange,
  }));

  const rendered = useRenderedRows(props, view, getRowElement, handleUpdate);
  // Without `renderEmpty` an empty list takes the ordinary path.
  const isEmpty = !items.length && !!props.renderEmpty;
  // The placeholder is stretched only if the available height exceeds `emptyHeight`: 300 is enough
  // for a minimum of 200, but not for one of 320.
  const fillsViewport = isEmpty && emptyFullscreen && view.staticContentHeight > emptyHeight;
  return (
    <div
      ref={outer}
      className={block({ "dynamic-height": props.dynamicHeight }).mix(props.className)}
      style={outerStyle(view.scrollHeightAll, props)}
      onPointerDown={props.onPointerDown}
      {...ariaAttributes({
        ARIALabel: props.ARIALabel,
        ARIARole: props.ARIARole,
        ARIARoleDescription: props.ARIARoleDescription,
        ARIAKeyShortcuts: props.ARIAKeyShortcuts,
      })}
    >
      <Scroller
        ref={scroller}
        className={block("scroller")}
        // The tab stop is what scrolls, so that the paging keys work from there.
        tabIndex={props.tabIndex}
        hardwareAcceleration
        onScroll={event => {
          list.handleScroll();
          props.onScroll?.(event);
        }}
      >
        <ScrollerContent staticMode={props.dynamicHeight}>
          <div className={block("scroller-inner")}>
            <div ref={header} className={block("header")}>
              {props.renderHeader?.()}
            </div>
            <div
              ref={rows}
              className={block("content")}
              style={{
                transform: `translate3d(0, ${view.translateY}px, 0)`,
                height: fillsViewport
                  ? `calc(${view.staticContentHeight}px - var(--ui-scroller-padding, 0px))`
                  : undefined,
              }}
              data-empty={isEmpty ? 1 : 0}
              role={items.length ? "list" : undefined}
              aria-live={props.ARIALive}
            >
              {isEmpty ? props.renderEmpty?.() : rendered}
            </div>
            <div className={block("spacer")} style={{ height: view.totalHeight }} />
            <div ref={footer} className={block("footer", { absolute: view.footerHeight > 0 })}>
              {props.renderFooter?.()}
            </div>
            <div className={block("footer-spacer")} style={{ height: view.footerHeight }} />
          </div>
        </ScrollerContent>
      </Scroller>
      <Scrollbar ref={scrollbar} onMove={moveThumb} />
      {props.children}
    </div>
  );
}
