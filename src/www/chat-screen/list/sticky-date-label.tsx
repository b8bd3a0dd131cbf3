/*
 * Shows a floating day label over a scrolled list and lets the next day push the present one out.
 * The parent calls the handle on scroll; timestamps and the view pass through the pace check and
 * the day calculation into the shown state. A timer shared by the calls hides the label after the
 * last scroll by the user.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { InfiniteListState } from "./infinite-list.tsx";
import { getStickyDate, ScrollPace, type StickyDate } from "./sticky-date.ts";
import "./sticky-date-label.css";

const block = appBlock("sticky-date");

const hideDelay = 2500;
const labelHeight = 36;

export interface StickyDateHandle {
  handleScroll(timestamps: readonly number[], view: InfiniteListState, isUserScroll: boolean): void;
}

/** The day of what is being read, while the list is scrolled. */
export function StickyDateLabel({ ref }: { ref: Ref<StickyDateHandle> }) {
  const [shown, setShown] = useState<StickyDate>({ date: "", offset: 0 });
  const [isVisible, setIsVisible] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [pace] = useState(() => new ScrollPace());
  useEffect(() => () => clearTimeout(timer.current), []);

  // The handler reads isVisible, so the handle is made anew whenever that changes.
  useImperativeHandle(
    ref,
    () => ({
      handleScroll(timestamps, view, isUserScroll) {
        // Recorded before any return, so that the pace is also known from scrolls that show
        // nothing.
        const isSmooth = pace.add(view.translateY);
        const { firstVisibleIndex, firstVisibleNodeAreas } = view;
        const first = timestamps[firstVisibleIndex];
        // Where the list goes by itself the label follows, but does not appear.
        if ((!isUserScroll && !isVisible) || first === undefined) return;
        const [visibleHeight, hiddenHeight] = firstVisibleNodeAreas;
        const isAtStart = firstVisibleIndex === 0 && hiddenHeight === 0;
        if (isUserScroll || isAtStart) {
          // Each scroll by the user puts off the hiding, and reaching the very start hides the
          // label at once.
          clearTimeout(timer.current);
          setIsVisible(!isAtStart);
        }
        if (isAtStart) return;
        const below = timestamps[firstVisibleIndex + 1];
        const next = getStickyDate({ first, below, visibleHeight, labelHeight, isSmooth });
        // Returning the same object lets React skip the render when neither day nor offset has
        // changed.
        setShown(now => (now.date === next.date && now.offset === next.offset ? now : next));
        if (isUserScroll) timer.current = setTimeout(setIsVisible, hideDelay, false);
      },
    }),
    [pace, isVisible],
  );

  const { date, nextDate, offset } = shown;
  // With 27 pixels of the first message in view the offset is 9 and the share 0.25: the old day
  // has opacity 0.75, the next one 0.25.
  const share = offset / labelHeight;
  return (
    <div className={block({ visible: isVisible })} aria-hidden="true" style={{ translate: `0 ${-offset}px` }}>
      <span className={block("date")} style={{ opacity: 1 - share }}>
        {date}
      </span>
      {nextDate && (
        <span className={block("date")} style={{ opacity: share }}>
          {nextDate}
        </span>
      )}
    </div>
  );
}
