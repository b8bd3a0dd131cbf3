/*
 * Keeps the panel on top of the modal stack in step with the height that ModalStackContainer
 * shares through two refs. The container writes handover when the stack changes, and the layout
 * effect here takes it, animates from it and records the panel's own height in measuredHeight for
 * the next change.
 */
import { type RefObject, useLayoutEffect, useRef } from "react";
import { animateHeight, type HeightTransitionHandler, stopHeightAnimation } from "#www/shell/layout/animate-height.ts";

interface ModalHeightOptions {
  panelRef: RefObject<HTMLElement | null>;
  hidden: boolean;
  measuredHeight: RefObject<number | undefined> | undefined;
  handover: RefObject<{ initial?: number | undefined; reveal?: number | undefined }> | undefined;
}

/** A panel grows and shrinks from the height of the one that it covers or uncovers. */
export function useModalHeight({ panelRef, hidden, measuredHeight, handover }: ModalHeightOptions): void {
  const animating = useRef(false);
  const transitionHandler = useRef<HeightTransitionHandler>(undefined);

  useLayoutEffect(() => {
    const panel = panelRef.current;
    // A covered panel gets neither ref from the container, so it leaves the shared height alone.
    if (hidden || !panel || !measuredHeight || !handover) return;
    const { initial, reveal } = handover.current;
    // Emptied once taken, so that a later run of this effect does not start from an old height.
    handover.current = {};
    // With nothing handed over this is 0, and the first measured height is recorded without
    // animation.
    let known = reveal ?? initial ?? 0;

    const follow = (height: number) => {
      // Zero is no usable height, and sizes seen while the animation runs are only its steps.
      if (height === 0 || animating.current) return;
      measuredHeight.current = height;
      // With 300 handed over and a panel of 420, the difference is 120, so it animates from 300 to
      // 420 and known becomes 420.
      if (known > 0 && Math.abs(height - known) >= 1) {
        animateHeight(panel, known, height, animating, transitionHandler);
      }
      known = height;
    };
    follow(panel.offsetHeight);
    const observer = new ResizeObserver(() => follow(panel.offsetHeight));
    observer.observe(panel);
    return () => {
      observer.disconnect();
      stopHeightAnimation(panel, animating, transitionHandler);
    };
  }, [panelRef, hidden, measuredHeight, handover]);
}
