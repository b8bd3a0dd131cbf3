/*
 * Holds the zoom of a picture as state and turns wheel, double click, drag, window resize and
 * outside steps into changes of it. They all go through one function, which measures the picture
 * and the window at that moment and lets the model work out the next zoom from the current one.
 * Points are counted from the middle of the window.
 */
import { type PointerEvent, type RefObject, useEffect, useRef, useState } from "react";
import {
  moveBy,
  noZoom,
  type Point,
  type Room,
  turnWheel,
  type WheelTurn,
  type Zoom,
  zoomBy,
} from "#www/lightbox/model/zoom.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";

const doubleClickStep = 1;

/**
 * In a window of 1000 by 800 a pointer at 700, 500 becomes 200, 100.
 */
const fromMiddle = ({ clientX, clientY }: { clientX: number; clientY: number }): Point => ({
  x: clientX - window.innerWidth / 2,
  y: clientY - window.innerHeight / 2,
});

/** Zooms a picture that stands in the middle of the window, by wheel, pointer and step. */
export function useZoom(stage: RefObject<HTMLElement | null>, picture: RefObject<HTMLElement | null>) {
  const [zoom, setZoom] = useState(noZoom);
  const dragPoint = useRef<Point>(undefined);

  const change = useEventCallback((next: (zoom: Zoom, room: Room) => Zoom) => {
    // Offset sizes leave CSS transforms out, so a scale put on the picture by transform does not
    // change them. With no element yet the picture counts as 0 by 0.
    const { offsetWidth: width = 0, offsetHeight: height = 0 } = picture.current ?? {};
    const room = { picture: { width, height }, view: { width: window.innerWidth, height: window.innerHeight } };
    setZoom(current => next(current, room));
  });

  useEffect(() => {
    const element = stage.current;
    const turn = (event: WheelEvent) => {
      event.preventDefault();
      const wheel = event as WheelEvent & WheelTurn;
      change((current, room) => turnWheel(current, wheel, fromMiddle(event), room));
    };
    const toggle = (event: MouseEvent) => {
      if (!picture.current?.contains(event.target as Node)) return;
      // Any scale other than 1, however it was reached, goes back to no zoom.
      change((current, room) =>
        current.scale === 1 ? zoomBy(current, doubleClickStep, fromMiddle(event), room) : noZoom,
      );
    };
    // A move by nothing hands the model the new window size.
    const stayInside = () => change((current, room) => moveBy(current, { x: 0, y: 0 }, room));
    // React listens passively, and the page itself would zoom along.
    element?.addEventListener("wheel", turn, { passive: false });
    element?.addEventListener("dblclick", toggle);
    window.addEventListener("resize", stayInside);
    return () => {
      element?.removeEventListener("wheel", turn);
      element?.removeEventListener("dblclick", toggle);
      window.removeEventListener("resize", stayInside);
    };
  }, [stage, picture, change]);

  return {
    zoom,
    step: (step: number) => change((current, room) => zoomBy(current, step, { x: 0, y: 0 }, room)),
    dragHandlers: {
      onPointerDown(event: PointerEvent<HTMLElement>) {
        if (event.button !== 0) return;
        // Capture keeps the moves coming when the pointer leaves the element, and losing it is
        // what ends the drag.
        event.currentTarget.setPointerCapture(event.pointerId);
        dragPoint.current = fromMiddle(event);
      },
      onPointerMove(event: PointerEvent<HTMLElement>) {
        const from = dragPoint.current;
        if (!from) return;
        const to = fromMiddle(event);
        // Each move is counted from the last one: 10 to 15 to 18 gives shifts of 5 and 3.
        dragPoint.current = to;
        change((current, room) => moveBy(current, { x: to.x - from.x, y: to.y - from.y }, room));
      },
      onLostPointerCapture() {
        dragPoint.current = undefined;
      },
    },
  };
}
