/*
 * Tells a tap from a long touch with one timer: lifting the finger before 500 ms is a press,
 * holding it that long opens the menu, and a move, a cancel or a second finger before then makes
 * it neither.
 */
import { type TouchEvent, useEffect, useRef } from "react";

const longTouchMs = 500;
const isIOS = /ipad|iphone|ipod/i.test(navigator.userAgent);

type TouchAction = (event: TouchEvent) => void;

/** Taps and long touches where the engine makes no click or context menu of them. */
export function useTouchPress({ onPress, onMenu }: { onPress: TouchAction; onMenu: TouchAction }, enabled = isIOS) {
  const touch = useRef({ isPending: false, isLong: false, timer: 0 });
  // Leaves isLong alone, since the end of the touch still has to know it.
  const reset = () => {
    touch.current.isPending = false;
    clearTimeout(touch.current.timer);
  };
  useEffect(() => () => clearTimeout(touch.current.timer), []);
  if (!enabled) return {};

  return {
    onTouchStart: (event: TouchEvent) => {
      event.stopPropagation();
      reset();
      touch.current.isLong = false;
      if (event.touches.length !== 1) return;
      touch.current.isPending = true;
      touch.current.timer = window.setTimeout(() => {
        touch.current.isLong = true;
        reset();
        onMenu(event);
      }, longTouchMs);
    },
    onTouchMove: reset,
    onTouchCancel: reset,
    onTouchEnd: (event: TouchEvent) => {
      // Read before reset(), which clears isPending.
      const { isPending, isLong } = touch.current;
      reset();
      if (isPending) onPress(event);
      else if (isLong) {
        // The menu is open already; this keeps the lifted finger from becoming a click.
        event.preventDefault();
        event.stopPropagation();
      }
    },
  };
}
