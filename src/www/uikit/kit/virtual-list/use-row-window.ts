/*
 * Keeps the rendered range and its offset in step with the scroll position, the sizes and the
 * props. Scrolls, resizes and changed inputs all lead to one computation, which reads the DOM,
 * finds the visible rows, chooses the range, stores the view and then reports the visibility. A
 * view with another range is measured once more after its commit. Refs carry what the next
 * computation compares with, so they change without a render.
 */
import { type RefObject, startTransition, useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { Signal } from "#shared/signal/signal.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { ScrollbarHandle } from "#www/uikit/kit/scroll/scrollbar.tsx";
import { useFrameThrottle } from "#www/uikit/services/timing/use-frame-throttle.ts";
import { RowHeights } from "./row-heights.ts";
import {
  adoptRange,
  chooseNextRange,
  chooseRange,
  findVisibleRows,
  fullyVisibleRows,
  initialRange,
  type RowRange,
} from "./row-window.ts";
import type { RowVisibility, VirtualListProps } from "./virtual-list-props.ts";

export interface ListNodes {
  outer: RefObject<HTMLDivElement | null>;
  scroller: RefObject<HTMLDivElement | null>;
  header: RefObject<HTMLDivElement | null>;
  rows: RefObject<HTMLDivElement | null>;
  footer: RefObject<HTMLDivElement | null>;
  scrollbar: RefObject<ScrollbarHandle | null>;
}

interface ListView<T> extends RowRange {
  items: readonly T[];
  totalHeight: number;
  translateY: number;
  staticContentHeight: number;
  scrollHeightAll: number;
  footerHeight: number;
}

/**
 * Compares by identity, field by field. When nothing differs the old state object is kept, and
 * React has nothing to render.
 */
const isSameView = <T>(a: ListView<T>, b: ListView<T>) =>
  (Object.keys(b) as (keyof ListView<T>)[]).every(key => a[key] === b[key]);

type ViewportOptions<T> = Pick<VirtualListProps<T>, "dynamicHeight" | "maxHeight" | "viewportBottomGap">;

/**
 * Without dynamicHeight this is the height the element has. Otherwise it is the height the list
 * may take: maxHeight plus the header's top border and the footer's borders, or, without a
 * maxHeight, the window's height less the parent's offset and the bottom gap.
 */
function viewportHeight<T>(outer: HTMLElement, header: HTMLElement, footer: HTMLElement, options: ViewportOptions<T>) {
  const { dynamicHeight, maxHeight, viewportBottomGap = 0 } = options;
  if (!dynamicHeight) return outer.clientHeight;
  if (maxHeight === undefined) {
    const parentTop = outer.offsetParent instanceof HTMLElement ? outer.offsetParent.offsetTop : 0;
    return window.innerHeight - parentTop - viewportBottomGap;
  }
  return maxHeight + header.clientTop + footer.offsetHeight - footer.clientHeight;
}

/** Which rows are rendered, and where they stand. */
export function useRowWindow<T>(props: VirtualListProps<T>, nodes: ListNodes) {
  const { items, getRowHeight, itemsGap = 0, rowsAhead = 4, dynamicHeight } = props;
  // Passing the range's own length as the old count only clips it: three items give rows 0 to 2,
  // and an empty list ends at -1.
  const [view, setView] = useState<ListView<T>>({
    ...adoptRange(initialRange, initialRange.end + 1, items.length),
    items,
    totalHeight: 0,
    translateY: 0,
    staticContentHeight: 0,
    scrollHeightAll: 0,
    footerHeight: 0,
  });
  // Set while rendering, so React renders again before it commits and the old range never meets
  // the new items on screen. The stored items then match, which ends the repetition.
  if (view.items !== items) setView({ ...view, ...adoptRange(view, view.items.length, items.length), items });

  const visibilityChange = useState(() => new Signal<RowVisibility<T>>())[0];
  const visible = useRef({ visibleBegin: -1, visibleEnd: -1 });
  // Marks that the next scroll event is put down to changed props and not to the reader.
  const isScrollByPropsChange = useRef(true);
  const hasAdjusted = useRef(false);
  const lastFirst = useRef(0);
  // The range asked for last, which may still wait in a transition. Comparing with it, and not
  // with the view, keeps each frame from asking for the same rows again.
  const coming = useRef<RowRange>(view);

  // Relies on the container having one child element per rendered row, in order: with a begin of
  // 6, row 8 is child 2.
  const getRowElement = (index: number) => {
    const element = nodes.rows.current?.children[index - view.begin];
    return element instanceof HTMLElement ? element : undefined;
  };
  const heights = useState(() => new RowHeights<T>())[0];
  const makeGetHeight = () => {
    const { begin, end } = view;
    const viewportWidth = nodes.outer.current?.clientWidth ?? 0;
    return heights.read({ items, getRowHeight, viewportWidth, getRowElement, begin, end });
  };

  /** Everything is measured first and written after, so that a scrolled frame has one layout. */
  const compute = (reason: RowVisibility<T>["reason"], apply: (change: () => void) => void) => {
    const outer = nodes.outer.current;
    const scroller = nodes.scroller.current;
    const header = nodes.header.current;
    const footer = nodes.footer.current;
    if (!outer || !scroller || !header || !footer) return;
    const { scrollTop } = scroller;
    const wanted = viewportHeight(outer, header, footer, props);
    // Once adjusted, the element may have turned out smaller than the wanted height, and then its
    // real height counts.
    const viewport = dynamicHeight && hasAdjusted.current ? Math.min(wanted, outer.clientHeight) : wanted;
    const headerHeight = header.offsetHeight;
    const footerHeight = footer.offsetHeight;
    const rows = findVisibleRows({
      count: items.length,
      getHeight: makeGetHeight(),
      gap: itemsGap,
      scrollTop,
      viewportHeight: viewport,
      headerHeight,
    });
    const { first, last, firstFraction, lastFraction, totalHeight } = rows;
    // Only a scroll has a direction. After other changes the first row can differ without the
    // reader having moved.
    const passed = reason === "scroll" ? first - lastFirst.current : 0;
    lastFirst.current = first;
    const { begin, end } = chooseRange(rows, { count: items.length, rowsAhead, shown: view, passed });
    // The offsets stop at the last visible row, and the range begins no later than that. An empty
    // list has no offsets and stays at 0.
    const translateY = rows.tops[begin] ?? 0;
    const scrollHeightAll = totalHeight + headerHeight + footerHeight;
    visible.current = fullyVisibleRows(rows);
    nodes.scrollbar.current?.adjust(scrollHeightAll, viewport, scrollTop);

    const staticContentHeight = Math.max(viewport - headerHeight, 0);
    const next = { begin, end, items, totalHeight, translateY, staticContentHeight, scrollHeightAll, footerHeight };
    apply(() => setView(shown => (isSameView(shown, next) ? shown : next)));
    const isEnough = begin === view.begin && end === view.end;
    // With rows 10 to 15 visible, 6 to 18 rendered and four rows ahead, one row passed downwards
    // asks for 6 to 27.
    const ahead = isEnough && chooseNextRange(rows, { count: items.length, rowsAhead, shown: coming.current, passed });
    if (ahead) {
      coming.current = ahead;
      // In the pauses between the frames, so that none of them waits for rows that nobody sees yet.
      startTransition(() => setView({ ...next, ...ahead, translateY: rows.tops[ahead.begin] ?? 0 }));
    } else if (!isEnough) coming.current = { begin, end };

    props.onScrolledTop?.(scrollTop === 0);
    // Half pixels of a scaled display never add up exactly.
    props.onScrolledBottom?.(Math.abs(scrollHeightAll - viewport - scrollTop) <= 1);
    // Two cut rows that together show less than one row count as one: rows 10 to 15 with fractions
    // 0.5 and 0.25 make 5, with 0.75 and 0.25 they make 6.
    const visibility: RowVisibility<T> = {
      items,
      begin: first,
      end: last,
      beginVisibleArea: firstFraction,
      endVisibleArea: lastFraction,
      viewportItemsCount: firstFraction + lastFraction < 1 ? last - first : last - first + 1,
      reason,
    };
    props.onRecalc?.(visibility);
    props.onVisibilityChange?.(visibility);
    visibilityChange.dispatch(visibility);
    // The first pass may change the height of the list itself, so a second one measures the
    // result. The flag is set before the request, so this happens once per change of the inputs.
    if (dynamicHeight && !hasAdjusted.current) {
      hasAdjusted.current = true;
      requestCompute("adjust");
    }
  };
  // Without the flush the new rows would come one frame after the scroll.
  const requestCompute = useFrameThrottle((reason: RowVisibility<T>["reason"]) => compute(reason, flushSync));
  // Does not wait for a frame: the rows at the new position are in the DOM when this returns.
  const showNow = useEventCallback(() => compute("scroll", flushSync));
  // Runs in a layout effect, where flushSync cannot flush. A plain update made there is still
  // rendered before the browser paints.
  const computeNow = useEventCallback(() => compute("props-changed", change => change()));

  const { renderHeader, renderFooter, maxHeight, viewportBottomGap } = props;
  // One object whose identity stands for all these inputs, so that both layout effects below can
  // depend on it.
  const inputs = useMemo(
    () => ({ items, getRowHeight, itemsGap, rowsAhead, dynamicHeight, maxHeight, viewportBottomGap }),
    [items, getRowHeight, itemsGap, rowsAhead, dynamicHeight, maxHeight, viewportBottomGap],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed input starts over
  useLayoutEffect(() => {
    // Has to run before the measuring effect below, which then asks every row for its height and
    // adjusts a dynamic height anew.
    heights.forget();
    isScrollByPropsChange.current = true;
    hasAdjusted.current = false;
  }, [inputs]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: newly rendered rows are measured once more
  useLayoutEffect(computeNow, [inputs, renderHeader, renderFooter, view.begin, view.end]);

  useEffect(() => {
    // The observer also reports once right after it starts to observe, not just on later changes.
    const sizes = new ResizeObserver(() => requestCompute("props-changed"));
    for (const node of [nodes.outer, nodes.header, nodes.footer]) if (node.current) sizes.observe(node.current);
    return () => sizes.disconnect();
  }, [nodes, requestCompute]);

  const handleScroll = () => {
    requestCompute(isScrollByPropsChange.current ? "props-changed" : "scroll");
    isScrollByPropsChange.current = false;
  };
  /** For rows that have changed their height. */
  const measureAgain = () => {
    // With the source forgotten, the next read asks all rows and not only the rendered ones.
    heights.forget();
    requestCompute("props-changed");
  };
  return { view, visible, visibilityChange, measureAgain, handleScroll, showNow, makeGetHeight, getRowElement };
}
